/*
 * Lists what each unit of one side has dealt, healed and taken over all fights of a result, with a
 * tab to choose the side. Opening stores the result, and both opening and a change of tab go
 * through `refresh`, which draws everything anew.
 */
import type { FightResult } from "../../../message/commands";
import { type UnitRow, UI_VQGuildWorldInfoContentView1 } from "../../../res/ui/VQGuildWorldInfo";
import { FUIBase } from "../../manager/FGUI";
import { StringUtils } from "../../utils/StringUtils";
import { getActorName } from "../../utils/VQViewUtils";
import {
  getRestrainDesc,
  getUnitType,
  linesOf,
  setUnitIcon,
  type UnitLine,
} from "./VQGuildWorldViewUtils";

/** What each unit has done in the fights of a report. */
export class VQGuildWorldInfoContentView1 extends FUIBase<UI_VQGuildWorldInfoContentView1> {
  static override ui = UI_VQGuildWorldInfoContentView1;

  private result: FightResult | undefined;

  override onAwake(): void {
    this.ui.m_c1.onChanged(this, this.refresh);
  }

  override onEnable(result: FightResult): void {
    this.result = result;
    this.refresh();
  }

  private refresh(): void {
    const { ui, result } = this;
    // All fights are flattened into one list per side, and empty enemy places are dropped.
    const own = result?.blueUnits.flat() ?? [];
    const enemies = result?.redUnits.flatMap((unit) => unit ?? []) ?? [];
    const fights = result?.statistics ?? [];
    const isOwn = ui.m_c1.selectedIndex === 0;
    const lines = isOwn ? linesOf(own, fights, "blue") : linesOf(enemies, fights, "red");
    ui.m_restrain.text = result
      ? getRestrainDesc(own.map(getUnitType), enemies.map(getUnitType))
      : "";
    // One scale for all three bars of every unit: with 800, 200 and 1600 the bars fill to a half,
    // an eighth and the whole. The 1 keeps the maximum above zero when nobody has done anything.
    const most = Math.max(
      1,
      ...lines.flatMap(({ damage, heal, beDamage }) => [damage, heal, beDamage]),
    );
    ui.m_list.setData(lines, (line, cell) => render(line, cell, most));
    ui.m_empty.visible = result !== undefined && lines.length === 0;
  }
}

function render(line: UnitLine, cell: UnitRow, most: number): void {
  const { unit, lastHP, maxHP, damage, heal, beDamage } = line;
  // A last HP below zero counts as none, and a missing maximum cannot divide by zero.
  setUnitIcon(cell.m_unit, unit, Math.max(0, lastHP) / Math.max(1, maxHP));
  cell.m_name.text = getActorName(unit);
  const bars = [
    [cell.m_damage, damage],
    [cell.m_heal, heal],
    [cell.m_taken, beDamage],
  ] as const;
  for (const [bar, value] of bars) {
    bar.m_bar.max = most;
    bar.m_bar.value = value;
    bar.m_value.text = StringUtils.convertNum(value);
  }
}
