namespace Zorlane.Engine.Config;

public class ZoCreateConfigFileCommand(string guid, ZoJsonNode content)
{
    public void CreateFile() => throw new NotImplementedException(guid + content);
}
