#pragma once
#include "Scripts/MiniGames/Digging/TileGoodsItem.h"
#include "Scripts/MiniGames/Digging/TileItem.h"

namespace Game {

class HexagonGameFactory;

/// One of the two layers of tiles, with what lies beneath it.
class HexagonGame : public Component {
public:
    using Tiles = std::vector<Ref<TileItem>>;

    /// Covers the layer with tiles. So many of them are hard.
    void CreateTile(const Delegate<TileItem&>& callback, int32_t thrNum, bool isGray);
    /// Buries these, each where it fits.
    void CreateGoods(const std::vector<Ref<TileGoodsItem>>& goods);

    /// Each of them loses a tap. What is freed by that is found.
    void DeleteTile(const Tiles& tiles);
    /// The tile that still stands there, or none.
    Ref<TileItem> GetTile(int32_t x, int32_t y) const;
    /// Those beside a cell that still stand.
    Tiles GetaAroundTile(int32_t x, int32_t y) const;
    static std::vector<HexCell> CellsAround(int32_t x, int32_t y);
    static std::string GetKey(int32_t x, int32_t y) { return Format("{0},{1}", x, y); }
    Vec2 GetTileAnchoredPos(int32_t x, int32_t y) const;

    bool HaveGoodsItem() const { return !listGoodsItem.empty(); }
    bool HaveTile() const { return !_Dictionary.empty(); }
    /// The first that is still buried, or none.
    Ref<TileGoodsItem> GetOneItem() const { return HaveGoodsItem() ? listGoodsItem.front() : nullptr; }

    /// Something was found: its picture, and what it is worth.
    Delegate<Node&, int32_t> OnGetDebrisCallBack;

private:
    void StackTiles();
    bool IsCovered(const TileGoodsItem& goods) const;

    /// The hidden tile that all are copied from, what they stand in, and what the finds lie in.
    Ref<TileItem> _tile;
    Ref<Node> _titleParent, _awardGoodsParent;
    float sizeY = -89;

    /// 1 where a tile stands.
    HexGrid grid{};
    OrderedMap<std::string, Ref<TileItem>> _Dictionary;
    std::vector<Ref<TileGoodsItem>> listGoodsItem;

    DESCRIBE(HexagonGame, Component, _tile, _titleParent, _awardGoodsParent, sizeY)
};

/// The board: two layers of tiles, and finds under each of them. A tap chips the tile and the uppermost ones
/// around it.
class HexagonGameFactory : public Component {
public:
    /// Builds the board for the streamer as they are now.
    void CreateHex(const Delegate<Node&, int32_t>& OnGetDebrisCallBack);
    /// Runs after each tap that counts.
    void SetOnClickAction(Delegate<> action) { OnClickCallBack = std::move(action); }
    /// Says how many taps are left. Without any, no tap counts.
    void CurVim(std::function<int32_t()> function) { curVim = std::move(function); }

    /// Everything is found, or there is nothing left to dig.
    bool IsGameOver() const;
    /// The tiles over the first find of the upper layer, for a guide.
    std::vector<Ref<TileItem>> MustGoodsItems() const;

private:
    void OnTileClick(TileItem& tile);
    std::vector<Ref<TileGoodsItem>> CreateTileGoodsItem();

    /// What can be buried, by the number of its cells.
    std::vector<Ref<TileGoodsItem>> _TileGoodsItems1, _TileGoodsItems2, _TileGoodsItems3, _TileGoodsItems4;
    Ref<HexagonGame> _TopHexGame, _BottomHexGame;
    Delegate<> OnClickCallBack;
    std::function<int32_t()> curVim;

    DESCRIBE(HexagonGameFactory, Component, _TileGoodsItems1, _TileGoodsItems2, _TileGoodsItems3,
             _TileGoodsItems4, _TopHexGame, _BottomHexGame)
};

}  // namespace Game
