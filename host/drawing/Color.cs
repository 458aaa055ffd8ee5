namespace Zorlane.Host;

public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public bool IsNear(Color other) => throw null!;
}
