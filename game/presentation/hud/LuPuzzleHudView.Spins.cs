using System.Globalization;
using Lumbrel.Data;
using Lumbrel.Flow;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;
using SpinCountState = Lumbrel.Presentation.LuSpinCountAnimator.AnimationState;

namespace Lumbrel.Presentation;

/// <summary>
/// Manages the spin button with its count, and the buttons that replace it when there are no spins left: buying one, or ending
/// the level.
/// </summary>
public sealed partial class LuPuzzleHudView
{
    private static readonly int _normalHash = NameHash.Of("Normal");
    private static readonly int _disabledHash = NameHash.Of("Disabled");
    private static readonly int _lightsUpHash = NameHash.Of("Lights Up");
    private static readonly int _refusesHash = NameHash.Of("Refuses");

    [FromTemplate] private ZoButton _spinButton = null!;
    [FromTemplate] private Animator _spinButtonAnimator = null!;

    /// <summary>Moves the whole button, whatever its look is: when it lights up, and when it is pressed in vain.</summary>
    [FromTemplate] private Animator _spinBody = null!;

    [FromTemplate] private ZoAudioClip _spinButtonActivateAudio = null!;
    [FromTemplate] private RichLabel _spinButtonLabel = null!;
    [FromTemplate] private SceneObject _spinCountIndicator = null!;
    [FromTemplate] private RichLabel _spinCountLabel = null!;
    [FromTemplate] private LuSpinCountAnimator _spinCountAnimator = null!;
    [FromTemplate] private LuInOutAnimator _payForSpinsAnimator = null!;
    [FromTemplate] private ZoButton _payForSpinsButton = null!;
    [FromTemplate] private RichLabel _paySpinLabel = null!;
    [FromTemplate] private SceneObject _paySpinButtonObj = null!;
    [FromTemplate] private ZoButton _endButton = null!;
    [FromTemplate] public LuInOutAnimator SpinButtonHintAnimator = null!;

    /// <summary>Kept from one puzzle to the next. Initially it is a count that is never shown.</summary>
    private int _displayedSpinCount = -1;

    public IZoButton SpinButton => _spinButton;
    public RichLabel SpinButtonLabel => _spinButtonLabel;
    public SceneObject SpinCountIndicator => _spinCountIndicator;
    public RichLabel SpinCountLabel => _spinCountLabel;
    public LuSpinCountAnimator SpinCountAnimator => _spinCountAnimator;
    public bool ShowingPayForSpins => _payForSpinsAnimator.IsIn;
    public LuInOutAnimator PayForSpinsAnimator => _payForSpinsAnimator;
    public IZoButton PayForSpinsButton => _payForSpinsButton;
    public RichLabel PaySpinLabel => _paySpinLabel;
    public SceneObject PaySpinButtonObj => _paySpinButtonObj;
    public IZoButton EndButton => _endButton;

    public ZoYieldInstruction EnableSpinButton()
    {
        if (_spinButton.interactable)
            return ZoYield.ContinueImmediately;
        ZoSoundManager.Instance.PlayClip(_spinButtonActivateAudio, 0f, null);
        _spinButton.interactable = true;
        _spinBody.Play(_lightsUpHash);
        return ZoYield.WaitForAnimation(_normalHash, _spinButtonAnimator);
    }

    /// <summary>While spins are for sale, this hides the offer instead.</summary>
    public ZoYieldInstruction DisableSpinButton()
    {
        if (ShowingPayForSpins)
            return EnablePayForSpinsUI(doShow: false, spinCost: 0, canAffordSpin: true);
        if (!_spinButton.interactable)
            return ZoYield.ContinueImmediately;
        _spinButton.interactable = false;
        return ZoYield.WaitForAnimation(_disabledHash, _spinButtonAnimator);
    }

    /// <summary>Offers to buy a spin for points, if that is allowed, and to end the level.</summary>
    public ZoYieldInstruction EnablePayForSpinsUI(bool doShow, int spinCost, bool canAffordSpin)
    {
        _endButton.interactable = doShow;
        _paySpinButtonObj.Active = LuGameConfig.Instance.GetPayForSpinsEnabled(LuSkillzMatchDelegate.Instance.MatchInfo?.Parameters);
        _payForSpinsButton.interactable = doShow && canAffordSpin;
        if (doShow)
            _paySpinLabel.Text = "-" + spinCost.ToString(CultureInfo.InvariantCulture);
        if (doShow == ShowingPayForSpins)
            return ZoYield.ContinueImmediately;
        return doShow ? _payForSpinsAnimator.StartTransitionIn() : _payForSpinsAnimator.StartTransitionOut();
    }

    /// <summary>Folds the offer away at the end of a match. The spin button stays hidden until the next one.</summary>
    public void WithdrawOffer()
    {
        if (!ShowingPayForSpins)
            return;
        EnablePayForSpinsUI(doShow: false, spinCost: 0, canAffordSpin: false).Forget();
        _spinBody.Object.Active = false;
    }

    public void RestoreSpinButton() => _spinBody.Object.Active = true;

    public void SetSpinCount(int count, bool animate)
    {
        _spinCountLabel.Text = count.ToString(CultureInfo.InvariantCulture);
        int shown = _displayedSpinCount;
        _displayedSpinCount = count;
        if (!animate)
            return;

        var idle = GetIdleState(count);
        var change = count == shown ? idle : count switch
        {
            1 => SpinCountState.OneSpinLeftWarningIn,
            0 => SpinCountState.LastSpinWarningIn,
            _ => shown == count + 1 ? SpinCountState.UsedMove : idle,
        };
        _spinCountAnimator.StartState(change, startDelay: 0f).Forget();
        if (change != idle)
            _spinCountAnimator.QueueState(idle);
    }

    public void QueueMoveCountIdle() => _spinCountAnimator.QueueState(GetIdleState(_displayedSpinCount));

    /// <summary>While there is a shot, a press on the spin button points there, if the hint already shows one.</summary>
    private void RefuseSpin()
    {
        _spinBody.Play(_refusesHash);
        ZoSceneManager.FindSceneView<LuBoardView>().SwellHint();
    }

    private static SpinCountState GetIdleState(int count) => count switch
    {
        1 => SpinCountState.OneSpinLeftWarningIdle,
        0 => SpinCountState.LastSpinWarningIdle,
        _ => SpinCountState.Idle,
    };
}
