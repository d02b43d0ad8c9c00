#pragma once
#include <filesystem>
#include <string>

#include "Engine/Run/Application.h"
#include "Engine/Scene/Node.h"

/// A picture in the making: a page as large as its width and height in interface units, seen whole.
class Page {
public:
    Page(int width, int height, Engine::Color back);

    /// An empty node that fills this part of the page, counted from its upper left corner.
    Engine::Node& Add(const std::string& name, Engine::Rect part);
    /// Lets all that is on the page play for so many seconds.
    void Play(float seconds);
    void Save(const std::filesystem::path& file);

private:
    Engine::Vec2 size;
    Engine::Application application;
    Engine::Node& root;
};
