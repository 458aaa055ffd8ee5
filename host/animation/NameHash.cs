namespace Zorlane.Host;

public static class NameHash
{
    public static int Of(string name) => throw null!;
}
