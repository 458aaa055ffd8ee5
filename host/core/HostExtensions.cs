using System.Diagnostics.CodeAnalysis;

namespace Zorlane.Host;

public static class HostExtensions
{
    public static bool IsAlive([NotNullWhen(true)] this HostObject? it) => throw null!;
    public static bool IsNear(this float a, float b) => throw null!;
}
