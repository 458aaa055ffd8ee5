// A decimal comma finds every number that is written to a file in the player's own format.
[assembly: SetCulture("de-DE")]
[assembly: NonParallelizable]
