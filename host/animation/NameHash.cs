namespace Zorlane.Host;

/// <summary>The number of a state's, animation's or parameter's name. It is the same in every run.</summary>
public static class NameHash
{
    /// <summary>FNV-1a over the name's characters. Never 0, which means "none".</summary>
    public static int Of(string name)
    {
        uint hash = 2166136261;
        foreach (char letter in name)
            hash = (hash ^ letter) * 16777619;
        return hash == 0 ? 1 : (int)hash;
    }
}
