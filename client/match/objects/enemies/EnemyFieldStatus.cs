/*
 * Reads a field's measures straight from the table row that Setup stores, so Setup must run before
 * a property is read; EnemyField.Initialize does both steps in a row.
 */
namespace Game;

/// <summary>The measures of an enemies' field.</summary>
public class EnemyFieldStatus
{
    private EnemyFieldContainer.Access table;

    public float observeAreaScale => table.observeAreaScale;
    public float chaseAreaScale => table.chaseAreaScale;
    public float generateAreaScale => table.generateAreaScale;
    public float aroundAreaScale => table.aroundAreaScale;
    public int fieldModelID => table.fieldModelID;
    public int areaCharaNum => table.areaCharaNum;
    public bool isMoveObserve => table.isMoveObserve;

    public void Setup(EnemyFieldContainer.Access row) => table = row;
}
