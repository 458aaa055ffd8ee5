namespace Zorlane.Engine.Storage;

/// <summary>The set of servers that a build talks to. Files and settings know it by its member's name.</summary>
public enum ZoServerEnv { NONE, LOCAL, TEST, DEV, QA, STAGE, PROD }
