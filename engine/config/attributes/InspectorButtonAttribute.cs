namespace Zorlane.Engine.Config;

/// <summary>A button in the inspector that calls a static method.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class InspectorButtonAttribute(string buttonText, string staticDelegateMethodName) : Attribute
{
    public string ButtonText { get; } = buttonText;
    public string StaticDelegateMethodName { get; } = staticDelegateMethodName;
    public string? ClassName { get; set; }
}
