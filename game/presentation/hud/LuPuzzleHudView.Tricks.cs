using System.Globalization;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Manages the buttons of the two tricks, which show the number that the player owns.</summary>
public sealed partial class LuPuzzleHudView
{
    [FromTemplate] private ZoToggle _shifterButton = null!;
    [FromTemplate] private Label _shifterCountLabel = null!;
    [FromTemplate] private SceneObject _shifterCountBacking = null!;
    [FromTemplate] private SceneObject _shifterPlusIcon = null!;
    [FromTemplate] private LuInOutAnimator _shifterEffectsAnimator = null!;
    [FromTemplate] private LuInOutAnimator _shifterPopAnimator = null!;
    [FromTemplate] private ZoToggle _hammerButton = null!;
    [FromTemplate] private Label _hammerCountLabel = null!;
    [FromTemplate] private SceneObject _hammerCountBacking = null!;
    [FromTemplate] private SceneObject _hammerPlusIcon = null!;
    [FromTemplate] private LuInOutAnimator _hammerEffectsAnimator = null!;
    [FromTemplate] private LuInOutAnimator _hammerPopAnimator = null!;

    public IZoButton ShifterButton => _shifterButton;
    public LuInOutAnimator ShifterEffectsAnimator => _shifterEffectsAnimator;
    public IZoButton HammerButton => _hammerButton;
    public LuInOutAnimator HammerEffectsAnimator => _hammerEffectsAnimator;

    public void SetHammerValue(int newValue, bool infinite) => ShowStock(newValue, infinite, _hammerCountLabel, _hammerCountBacking, _hammerPlusIcon);

    public void SetShifterValue(int newValue, bool infinite) => ShowStock(newValue, infinite, _shifterCountLabel, _shifterCountBacking, _shifterPlusIcon);

    public void SetHammerBig(bool big) => Pop(big, _hammerPopAnimator);

    public void SetShifterBig(bool big) => Pop(big, _shifterPopAnimator);

    private static void ShowStock(int count, bool infinite, Label label, SceneObject backing, SceneObject plusIcon)
    {
        bool isOwned = infinite || count > 0;
        label.Object.Active = isOwned && !infinite;
        label.Text = isOwned ? count.ToString(CultureInfo.InvariantCulture) : "";
        backing.Active = !infinite;
        plusIcon.Active = !isOwned;
    }

    private static void Pop(bool big, LuInOutAnimator animator)
    {
        if (big != animator.IsIn)
            (big ? animator.StartTransitionIn() : animator.StartTransitionOut()).Forget();
    }
}
