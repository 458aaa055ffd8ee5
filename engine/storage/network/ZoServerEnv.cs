namespace Zorlane.Engine.Storage;

/// <summary>The set of servers that a build uses. Files and settings contain the member's name.</summary>
public enum ZoServerEnv { NONE, LOCAL, TEST, DEV, QA, STAGE, PROD }
