namespace Lumbrel.Content.Sounds;

/// <summary>What all recipes share: the materials that things are made of, and the kinds that sounds belong to.</summary>
internal sealed record Palette(Dictionary<string, Material> Materials, Dictionary<string, Kind> Kinds);

/// <summary>How a material sounds.</summary>
/// <param name="Hz">Pitch of a piece whose recipe names none.</param>
/// <param name="Loose">How much the modes differ from piece to piece: 0 for tuned things, 0.1 for rubble.</param>
/// <param name="Modes">When struck: ratio to the pitch, decibels, seconds to fall by 60 dB (at 523 Hz).</param>
/// <param name="Formants">When rubbed, folded or torn: hertz, sharpness, decibels.</param>
internal sealed record Material(double Hz, double Loose, double[][] Modes, double[][] Formants);

/// <summary>How loud and long a kind of sound is, and how much of the room one hears with it.</summary>
/// <param name="Loudness">LUFS, over the loudest 0.4 seconds (effects) or all of it (music).</param>
/// <param name="Longest">Seconds.</param>
/// <param name="Room">Decibels of what is sent into the room.</param>
/// <param name="Echo">Seconds until the room is silent.</param>
/// <param name="Peak">Decibels that no sample exceeds. Effects sound together, so each has to leave room for others.</param>
/// <param name="Deep">Whether small speakers, which play nothing below 200 Hz, may lose a good part of it.</param>
internal sealed record Kind(double Loudness, double Longest, double Room, double Echo, double Peak = -1.5, bool Deep = false);
