namespace Lanternhold;

/// <summary>Somebody whom the parts of a pooled copy may know from their life; the next life begins without him.</summary>
public interface IMemory;
