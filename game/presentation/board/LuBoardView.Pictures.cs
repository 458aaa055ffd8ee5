namespace Lumbrel.Presentation;

/// <summary>Lets a board leave as a picture while the view shows the next one.</summary>
public partial class LuBoardView
{
    /// <summary>
    /// Moves the squares and their pieces to a copy of the empty board. This view is empty afterwards, until a board is drawn on it.
    /// </summary>
    public LuBoardView TakePicture()
    {
        ClearFakeViews();
        var (squares, gems, materials) = (_backgroundParent, _gemViewParent, _materials);
        squares.SetParent(null, keepWorldPlace: false);
        gems.SetParent(null, keepWorldPlace: false);
        _scrapParent?.SetParent(null, keepWorldPlace: false);

        // Nothing is hit on a picture, so it needs no materials.
        _materials = [];
        var picture = Host.Scenes.Copy(Object).Get<LuBoardView>()!;
        _materials = materials;
        _scrapParent?.SetParent(Transform, keepWorldPlace: false);

        // The picture also refers to the two parents, because they were outside when it was copied.
        squares.SetParent(picture._centering, keepWorldPlace: false);
        gems.SetParent(picture._centering, keepWorldPlace: false);
        _backgroundParent = Host.Scenes.Create(squares.Object.Name, _centering).Transform;
        _gemViewParent = Host.Scenes.Create(gems.Object.Name, _centering).Transform;
        _pieces.Clear();
        _backgrounds.Clear();
        return picture;
    }

    /// <summary>Destroys a picture. Its pieces return to their pools.</summary>
    public void DiscardPicture()
    {
        Clear();
        Object.Destroy();
    }
}
