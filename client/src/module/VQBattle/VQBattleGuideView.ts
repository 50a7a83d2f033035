import { timer } from "../../../../engine";
import { UI_VQBattleGuideView } from "../../../res/ui/VQBattle";
import { FUIBase } from "../../manager/FGUI";
import { type CombatPlayer, pauseCombatPlayer, resumeCombatPlayer } from "../combat/playback";
import { VQFightMgr } from "../VQFight/VQFightMgr";

/** Who fights by the automatic challenge may not be looking. */
const READING_MS = 8000;

/** What a level has to teach before its first turn. */
export class VQBattleGuideView extends FUIBase<UI_VQBattleGuideView> {
  static override ui = UI_VQBattleGuideView;

  private held: CombatPlayer | undefined;

  override onEnable([page, player, isPause]: [number, CombatPlayer, boolean]): void {
    this.ui.m_page.selectedIndex = page;
    this.ui.m_btn_ok.setClick(() => this.close());
    this.held = isPause ? player : undefined;
    if (this.held) pauseCombatPlayer(this.held);
    if (VQFightMgr.levelAuto) timer.once(READING_MS, this, () => this.close());
  }

  override onDisable(): void {
    if (this.held) resumeCombatPlayer(this.held);
  }
}
