namespace Zorlane.Engine.Config;

/// <summary>A list of any element kind.</summary>
public interface IZoList
{
    ZoValue this[int i] { get; }
    void RemoveAt(int index);
    void MoveUp(int index);
    void MoveDown(int index);
    void InsertDefaultValue(int i, ZoValueSource source);
}
