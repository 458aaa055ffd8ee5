namespace Zorlane.Host;

public abstract class HostObject
{
    public string Name { get; set; } = default!;
    public int Id { get; } = default!;
    public bool IsDestroyed { get; } = default!;
    public void Destroy(float after = 0) => throw null!;
}
