/*
 * Describes rooms, their members, the way in and the stages of a match.
 */
namespace Game;

/// <summary>
/// Numbered apart from SvType: Action is 1 here and 2 there.
/// </summary>
public enum RoomSvType { None, Action, Lobby }

public enum RoomState { Unopened, Open, Close, Refuse }

public enum RoomMemberState { Ready, Ok, Loading, Waiting, Ingame, Leave }

public enum RoomEntranceType { Free, Friend, Password, Tutorial }

public enum WorkerType { None, FreePlay, RankMatch, SizeofWorkerType }

public enum MatchingClassType { None, Upper, Lower, SizeofMatchingClassType }

public enum IngameRoomState { Lobby, UsePaypoint, Loading, Ingame, Result, End, Cancel, SizeofIngameRoomState }

/// <summary>
/// AesCryptographer.Create makes a cipher only for Aes and returns null for other values.
/// </summary>
public enum CryptoType { None, Aes, SizeofCryptoType }
