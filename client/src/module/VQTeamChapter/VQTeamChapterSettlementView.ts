/*
 * Shows the result of a team chapter fight: win or loss, the rewards, and a row per player with
 * his damage. The damage comes from the manager's `lastHarm`, which the chapterInfo message fills.
 * As the rows are built once on opening, that message has to be in before the window opens.
 */
import type { TeamMate } from "../../../message/commands";
import type { InventoryAddGS2C } from "../../../message/game/Inventory";
import { UI_VQTeamChapterSettlementView } from "../../../res/ui/VQTeamChapter";
import { FUIBase } from "../../manager/FGUI";
import { StringUtils } from "../../utils/StringUtils";
import { endFight } from "../combat/fightFlow";
import { ItemMgr } from "../item/ItemMgr";
import { holdPopups } from "../popup/besidePopups";
import { endSound } from "../VQFightSettlement/endSound";
import { showPlayerHead } from "../VQOtherPlayer/playerHead";
import { settlementRows } from "./settlementRows";
import { VQTeamChapterMgr } from "./VQTeamChapterMgr";

interface Settled {
  players: TeamMate[];
  inventory?: InventoryAddGS2C;
  isWin: boolean;
}

/** Who has done what, and what it brings. It ends the fight on screen as it closes. */
export class VQTeamChapterSettlementView extends FUIBase<UI_VQTeamChapterSettlementView> {
  static override ui = UI_VQTeamChapterSettlementView;
  override closesOnMask = false;

  override onAwake(): void {
    this.ui.m_btn_ok.onClick(this, () => this.close());
  }

  override onEnable({ players, inventory, isWin }: Settled): void {
    holdPopups(this);
    const { ui } = this;
    ui.m_isWin.selectedIndex = Number(isWin);
    this.openSoundId = endSound(isWin);
    ui.m_rewards.show(ItemMgr.getItemArr(inventory, true));
    const rows = settlementRows(players, VQTeamChapterMgr.ins.lastHarm);
    ui.m_list.setData(rows, (row, cell) => {
      showPlayerHead(cell.m_head, row, cell);
      cell.m_name.text = row.nickname;
      cell.m_power.setVars({ power: StringUtils.convertNum(row.power) });
      cell.m_damage.text = StringUtils.convertNum(row.damage);
      cell.m_mvp.visible = row.mvp;
    });
  }

  override onDisable(): void {
    // Stands in onDisable rather than in the button's handler, so the fight ends whichever way the
    // window closes.
    endFight();
  }
}
