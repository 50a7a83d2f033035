/** What the rows of both lists of bosses do. */
import type { Pointer, PointLike, UIComponent } from "../../../../engine";
import type { UI_BossTowerListItem, UI_BossWantedListItem } from "../../../res/ui/VQBossWanted";
import { colours } from "../../../res/ui/VQCommon";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, type FUIBase, offer, UINameConst } from "../../manager/FGUI";
import { StringUtils } from "../../utils/StringUtils";
import { showMonster } from "../../utils/VQViewUtils";
import { JumpView } from "../jump/JumpView";
import { VQBeStrongCtr } from "../VQBeStrong/VQBeStrongCtr";
import { type BossMode, enterBossRoom } from "./enterBossRoom";
import { bossDue } from "./redData";
import { type BossRow, bossBefore, titleOf } from "./rules";

/** The widest of them, horns and tails too, ends before the words beside it. */
const BOSS_SCALE = 0.44;

interface BossItem extends UIComponent {
  onClickChallenge(): void;
}

/** True when the boss can be fought. */
export function showBossRow(
  view: FUIBase,
  cell: (UI_BossWantedListItem | UI_BossTowerListItem) & BossItem,
  mode: BossMode,
  row: BossRow,
): boolean {
  const isOpen = mode.isOpen(row);
  cell.m_name.text = row.name;
  cell.m_power.setVars({ power: StringUtils.convertNum(row.power) });
  cell.m_lock.text = lockText(mode, row);
  cell.m_state.selectedIndex = isOpen ? 1 + Number(mode.isBeaten(row)) : 0;
  for (const button of [cell.m_btn_fight, cell.m_btn_sweep]) {
    button.m_red.visible = bossDue(mode) === row;
    offer(
      view,
      button,
      () => mode.whyNoChance() ?? (mode.isBeaten(row) ? undefined : JumpView.whyNoScene()),
      () => cell.onClickChallenge(),
    );
  }
  cell.m_rewards.visible = isOpen;
  cell.m_rewards.show(row.reward);
  cell.m_boss.tint = isOpen ? "#FFFFFF" : colours.inTheDark;
  if (cell.m_boss.data !== row.boss_id) {
    cell.m_boss.data = row.boss_id;
    void showMonster(row.boss_id, cell.m_boss, BOSS_SCALE);
  }
  return isOpen;
}

/** What is still missing: the title, then a win over the boss before. */
function lockText({ list }: BossMode, row: BossRow): string {
  if (DC.selfVo.cLv < titleOf(row)) return row.unlock_desc;
  const before = list.rows().find(({ id }) => id === bossBefore(row));
  return before ? `先赢过${before.name}` : "";
}

/** A boss who was beaten once is swept, any other fought. */
export function actOnBoss(mode: BossMode, row: BossRow): void {
  if (mode.isBeaten(row)) return mode.sweep(row);
  VQBeStrongCtr.openBeStrongWarn(row.power, () => enterBossRoom(mode, row));
}

export function openFormation(): void {
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQFormationView);
}

/** Below the tapped row, so that its tip covers nothing of it. */
export const tipPlace = (cell: UIComponent, { stageX: x }: Pointer): PointLike => ({
  x,
  y: cell.localToGlobal(0, cell.height).y,
});
