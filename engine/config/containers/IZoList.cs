namespace Zorlane.Engine.Config;

/// <summary>A list whatever its element kind.</summary>
public interface IZoList
{
    ZoValue this[int i] { get; }
    void RemoveAt(int index);
    void MoveUp(int index);
    void MoveDown(int index);
    void InsertDefaultValue(int i, ZoValueSource source);
}
