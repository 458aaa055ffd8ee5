namespace Lumbrel.Presentation;

public sealed class LuGoalFlashDialogVictory : LuGoalFlashDialog;
