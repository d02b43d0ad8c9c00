/*
 * Turns a recipe into encoded bytes: a score is performed on the sound font, an effect is rendered
 * from its layers alone, and both are brought to the recipe's loudness before encoding.
 */
#include "Tools/Packer/Sound/Studio.h"

#include "Tools/Packer/Recipe.h"
#include "Tools/Packer/Sound/Band.h"
#include "Tools/Packer/Sound/Master.h"

namespace Packer {

void RehearseSound(const Source& source) {
    if (source.kind == Kind::Score)
        ReadNotes(ReadRecipe<ScoreRecipe>(source));
    else
        RenderSound(ReadRecipe<SoundRecipe>(source));
}

std::string RecordSound(const Source& source, const std::filesystem::path& soundFont) {
    if (source.kind == Kind::Score) {
        auto score = ReadRecipe<ScoreRecipe>(source);
        Wave music = Perform(score, soundFont);
        // Music is measured over its whole length, an effect below by its loudest moment.
        SetLoudness(music, score.loudness, Measure::Whole);
        return EncodeMusic(music);
    }
    auto recipe = ReadRecipe<SoundRecipe>(source);
    Wave sound = RenderSound(recipe);
    SetLoudness(sound, recipe.loudness, Measure::LoudestMoment);
    return EncodeEffect(sound);
}

}  // namespace Packer
