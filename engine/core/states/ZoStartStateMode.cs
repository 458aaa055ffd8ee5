namespace Zorlane.Engine.Core;

public enum ZoStartStateMode { Replace, Push, Pop }
