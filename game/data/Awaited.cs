using Lumbrel.Rules;
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;

namespace Lumbrel.Data;

// Names that the rules mention and whose real types are on their way. Whoever brings one in deletes it here.

public enum ConsumableType { Gold, Hammer, Shifter, StartBurst, StartSuperwild, StartRockets, StartBomb, DoubleLaser, ContinueToken }

public sealed class LuConfigTalkBubble;

public sealed class LuConfigHilightSlide;

public sealed class LuConfigLevel() : ZoClientConfigFile("", "")
{
    public readonly ZoEditableDictionary<LuConfigGemMix> GemMixTable = new(ZoValidityChecks.NotEmpty);
}

public sealed class LuEventPayloadOverrideHint
{
    public enum PositionMode { Programmatic, Overridden }

    public enum TimeMode { Programmatic, Overridden, Disabled }
}

public sealed class LuEventPayloadRunAnimation
{
    public enum TrickType { Hammer, Shifter, None }
}

public sealed class LuEventPayloadEnableUI
{
    public enum UIType { SpinButton, AllBoardSquares, SpecificBoardSquares, HammerTrick, ShifterTrick, QuitButton, MenuButton }

    public readonly record struct UIEnableAction(UIType Element, List<ZoPointInt2d> BoardSquares, LuGameLogic.UIElementState NewState);
}

public sealed class LuGameEvent
{
    public string Name { get; } = "";
}

public sealed class LuLevelDefinition
{
    public LuGemMix? GetNamedMix(string name) => throw new NotImplementedException();

    public LuLevelDefinition MakeCopyForAI(Dictionary<object, object> originalsAndCopies) => throw new NotImplementedException();
}

public sealed class LuGameConfig
{
    public static LuGameConfig Instance { get; } = new();

    public bool SuperwildsAffectAdjacent => true;

    public LuScoringTable ScoringTable { get; } = new();

    public bool GetChooseSuperwildColor() => false;

    public bool GetCombos() => true;
}

public sealed class LuScoringTable
{
    public int GetScoreForMechanic(LuDefinitionTableGems.Prototype prototype) => 0;
}
