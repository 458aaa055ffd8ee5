namespace Zorlane.Host;

public sealed class Preferences
{
    internal Preferences(HostDevices devices)
    {
    }

    public bool Has(string key) => throw null!;
    public int Get(string key, int otherwise) => throw null!;
    public float Get(string key, float otherwise) => throw null!;
    public string Get(string key, string otherwise) => throw null!;
    public void Set(string key, int value) => throw null!;
    public void Set(string key, float value) => throw null!;
    public void Set(string key, string value) => throw null!;
    public void Save()
    {
    }
}
