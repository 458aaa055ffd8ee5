/*
 * Tells success from failure; a value never set reads as Success.
 */
namespace Zorlane.Engine.Storage;

public enum ZoHttpRequestResult { Success, Failed }
