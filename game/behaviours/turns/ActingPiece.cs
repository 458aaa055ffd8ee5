using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>A piece that acts between turns, with the place where it stood when the turn was over.</summary>
public abstract record ActingPiece(LuGemPiece Piece, LuBoard Board, ZoPointInt3d Position);
