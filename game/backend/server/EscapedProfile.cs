using System.Globalization;
using System.Text;
using Zorlane.Engine.Config;

namespace Lumbrel.Backend;

/// <summary>A profile sent as a text inside JSON, where it is escaped a second time.</summary>
internal sealed class EscapedProfile
{
    private LuPlayerData? _profile;

    /// <summary>
    /// Creates a profile with the current player's id. Never save it, because its file is the current player's. Returns null if
    /// there is none.
    /// </summary>
    public LuPlayerData? Read(string? escaped)
    {
        if (_profile is null && !string.IsNullOrEmpty(escaped))
        {
            _profile = new LuPlayerData(LuPlayerManager.CurrentPlayer.PlayerId);
            _profile.DecodeJson(Unescape(escaped), ZoValueSource.Downloaded);
        }
        return _profile;
    }

    /// <summary>Removes backslashes that don't begin an escape.</summary>
    public static string Unescape(string text)
    {
        var result = new StringBuilder(text.Length);
        for (int i = 0; i < text.Length; i++)
        {
            if (text[i] != '\\' || i + 1 == text.Length)
            {
                result.Append(text[i]);
                continue;
            }
            char kind = text[++i];
            if (kind == 'u' && i + 4 < text.Length && ushort.TryParse(text.AsSpan(i + 1, 4), NumberStyles.HexNumber, CultureInfo.InvariantCulture, out ushort code))
            {
                result.Append((char)code);
                i += 4;
                continue;
            }
            result.Append(kind switch { 'n' => '\n', 'r' => '\r', 't' => '\t', 'b' => '\b', 'f' => '\f', _ => kind });
        }
        return result.ToString();
    }
}
