namespace Game;

/// <summary>The kinds of nodes for bots. Trees are stored with them.</summary>
public static class BotTaskIds
{
    public const int PsychopathAttack = 2001, Dead = 2002, Escape = 2003, Explore = 2004, ItemGet = 2005, Leave = 2006;
    public const int MaterialApproach = 2007, MaterialAttack = 2008, Rescue = 2009, ReturnHome = 2010, Weakness = 2011;
    public const int FinishOperation = 2012, Battle = 2013, PsychopathMode = 2014, PsychopathSuperMode = 2015;
    public const int CoopBoxApproach = 2016, CoopBoxStay = 2017;
}
