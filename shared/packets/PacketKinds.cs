namespace Game;

/// <summary>What a packet speaks for or is addressed to; with the owner's id it names one handler.</summary>
public enum PacketOwnerType { Server, User, Object, IngamePlayer, Voicechat, Field, Enemy, Facility, SizeofPacketOwnerType }

/// <summary>Who asked for a packet and who gets it.</summary>
public enum PacketType { Notice, BroadcastCl, BroadcastSv, BroadcastClAll, BroadcastSvAll, Request, Response }

/// <summary>
/// The queue that a packet waits in before its handler. A refused packet holds up those behind it, except on
/// <see cref="Immediate"/>.
/// </summary>
public enum PacketLine { Immediate, Room, Battle, Talk }

/// <summary>
/// How urgent a packet is: as long as a <see cref="Hurry"/> one waits, handlers are told to hurry;
/// an <see cref="Instant"/> one passes by the line queues.
/// </summary>
public enum PacketAttr { Normal, Hurry, Instant }
