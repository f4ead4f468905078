namespace Lanternhold;

/// <summary>The body of an enemy.</summary>
public class Enemy : Fighter;
