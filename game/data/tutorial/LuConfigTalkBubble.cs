using Lumbrel.Presentation;
using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>A text beside a square or a button. Without a text it removes the current bubble.</summary>
[AutoFoldout]
public sealed class LuConfigTalkBubble() : ZoDictionary(ZoValidityChecks.Optional)
{
    public readonly ZoDisplayString Text = new("", ZoValidityChecks.Optional);
    public readonly ZoBool ShowContinueButton = new(false);
    public readonly ZoStringBackedEnum<TalkBubbleTarget> AlignmentTarget = new(TalkBubbleTarget.Center, ZoEnumType.Sequential);
    public readonly LuConfigPointInt2d AlignmentGridSquare = new(ZoValidityChecks.Optional);
    public readonly ZoFloat XOffset = new(0f);
    public readonly ZoFloat YOffset = new(0f);
    public readonly ZoStringBackedEnum<LuTutorialBubble.AlignmentOrigin> AlignmentAnchor = new(LuTutorialBubble.AlignmentOrigin.Center, ZoEnumType.Sequential);
    public readonly ZoStringBackedEnum<TalkBubbleDirection> OutTransition = new(TalkBubbleDirection.Right, ZoEnumType.Sequential);
    public readonly ZoStringBackedEnum<TalkBubbleDirection> InTransition = new(TalkBubbleDirection.Left, ZoEnumType.Sequential);

    /// <summary>There are no key suggestions for the text.</summary>
    public static object? TextKeySuggestionDelegate() => null;

    public void EditorOnly_Initialize() => Text.SetKeySuggestionDelegate(TextKeySuggestionDelegate);

    public override string? DoCustomValidation()
        => Text.IsEmpty && ShowContinueButton ? "Can't show a continue button for a hide bubble action." : base.DoCustomValidation();
}
