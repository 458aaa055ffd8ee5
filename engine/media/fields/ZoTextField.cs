using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Fills the text widget of its object with a text in the player's language.</summary>
public sealed class ZoTextField : ZoEngineBehaviour
{
    private TextDrawable? _textField;
    [FromTemplate] private ZoDisplayText? _displayText;

    [FromTemplate] public ZoDisplayTextFieldSource Source { get; set; }

    public ZoDisplayText? DisplayText => _displayText;

    public bool Initialized() => _displayText is not null;

    /// <summary>Shows the display text again, for example after a change of language.</summary>
    public void RefreshTextField()
    {
        if (Source == ZoDisplayTextFieldSource.Localize)
            SetTextField(_displayText?.LocalizedText ?? "");
    }

    /// <summary>Looks for rich text first, then for plain text.</summary>
    public void TryFindTextField()
    {
        if (!_textField.IsAlive() && !IsDestroyed)
            _textField = (TextDrawable?)Object.Get<RichLabel>() ?? Object.Get<Label>();
    }

    public void SetTextField(string text)
    {
        TryFindTextField();
        _textField?.Text = text;
    }

    public string? GetDisplayText()
    {
        TryFindTextField();
        return _textField?.Text;
    }

    protected override void DoAwake() => RefreshTextField();
}
