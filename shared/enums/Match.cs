namespace Game;

/// <summary>
/// How far the match is: the raft is being repaired, it is ready, the drifters got away, or they cannot any more.
/// </summary>
public enum QuestProgress { Raft, StandbyEscape, Escape, Failure, SizeofQuestProgress }

public enum PlayerType { Drifters, Psychopath }

public enum IngameResult { None, Win, Lose, Draw, Retire, Cancel, SizeofIngameResult }
