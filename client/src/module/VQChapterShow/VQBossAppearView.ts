import { UI_VQBossAppearView } from "../../../res/ui/VQExplore";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQMainLevelTbl } from "../../tbl";
import { DropMgr } from "../fakeWorld/mgr/DropMgr";
import { BOSS_ENTERS, showBoss, showPowers } from "./bossFacts";

export interface BossAppearArgs {
  mainLevelId: number;
  /** Runs before the view closes, unless the player turns back. */
  onFight: () => unknown;
}

/** A chapter's boss shows himself, and what beating him brings. */
export class VQBossAppearView extends FUIBase<UI_VQBossAppearView> {
  static override ui = UI_VQBossAppearView;
  override openSoundId = BOSS_ENTERS;
  override closesOnMask = false;

  override onAwake(): void {
    this.ui.m_hint.visible = false;
    this.ui.m_btn_later.onClick(this, this.onClosePanel);
  }

  override onEnable({ mainLevelId, onFight }: BossAppearArgs): void {
    const { m_rewards, m_btn_fight } = this.ui;
    const level = VQMainLevelTbl.getCfg(mainLevelId);
    showBoss(this.ui, level);
    // He may put on what he has just found.
    E.ins.on(EventName.VQ_COMBAT_POWER_CHANGED, this, () =>
      showPowers(this.ui, level?.needFight ?? 0),
    );
    if (DC.selfVo.combatPower < (level?.needFight ?? 0)) DropMgr.ins.offerHeld();
    m_rewards.show(level?.reward ?? []);
    m_btn_fight.setClick(() => {
      onFight();
      this.close();
    });
  }
}
