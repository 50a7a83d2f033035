import { onDark } from "../../../res/ui/VQCommon";
import { UI_VQBossAppearView } from "../../../res/ui/VQExplore";
import { DC } from "../../manager/DataCenter";
import { FUIBase } from "../../manager/FGUI";
import { VQMainLevelTbl, VQMonsterGroupTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { showMonster } from "../../utils/VQViewUtils";

const BOSS_SCALE = 1.3;

export interface BossAppearArgs {
  mainLevelId: number;
  /** Runs before the view closes, unless the player turns back. */
  onFight: () => unknown;
}

/** A chapter's boss shows himself, and what beating him brings. */
export class VQBossAppearView extends FUIBase<UI_VQBossAppearView> {
  static override ui = UI_VQBossAppearView;
  override closesOnMask = false;

  override onAwake(): void {
    this.ui.m_hint.visible = false;
    this.ui.m_btn_later.onClick(this, this.onClosePanel);
  }

  override onEnable({ mainLevelId, onFight }: BossAppearArgs): void {
    const { m_spine, m_name, m_need, m_own, m_rewards, m_btn_fight } = this.ui;
    const level = VQMainLevelTbl.getCfg(mainLevelId);
    const boss = VQMonsterGroupTbl.getCfg(level?.monsterGroup ?? 0)?.monster.find(Boolean);
    const [need, own] = [level?.needFight ?? 0, DC.selfVo.combatPower];
    m_name.text = level?.name ?? "";
    m_need.setVars({ power: StringUtils.convertNum(need) });
    m_own.setVars({ power: StringUtils.convertNum(own) });
    m_own.color = own < need ? onDark.lacking : onDark.gain;
    m_rewards.show(level?.reward ?? []);
    m_btn_fight.setClick(() => {
      onFight();
      this.close();
    });
    if (boss) void showMonster(boss, m_spine, BOSS_SCALE);
  }
}
