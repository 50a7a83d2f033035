/*
 * Presents a found monster or dungeon with its reward, needed power and time left, and starts the
 * fight or the visit. onEnable resolves the guid to a hint, its row and the level; if one of the
 * three is missing, leave shows a message and closes. The button goes through the power warning
 * first, and its callback then runs fight or enter.
 */
import { UI_VQFastBoomEventHintView } from "../../../../../res/ui/VQFastBoomEventType";
import { stageURL } from "../../../../../res/ui/VQMain/idleWindows";
import { FUIBase } from "../../../../manager/FGUI";
import { VQMainLevelTbl } from "../../../../tbl";
import { StringUtils } from "../../../../utils/StringUtils";
import { showMonster } from "../../../../utils/VQViewUtils";
import { FloatEffect } from "../../../floatText/FloatEffect";
import { VQBeStrongCtr } from "../../../VQBeStrong/VQBeStrongCtr";
import { BoomHintType } from "../rules";
import { VQFastBommCtr } from "../VQFastBommCtr";

/** A monster or a dungeon that quick exploration has turned up. It waits until its time is up. */
export class VQFastBoomEventHintView extends FUIBase<UI_VQFastBoomEventHintView> {
  static override ui = UI_VQFastBoomEventHintView;
  override beginsAnew = true;

  /**
   * onEnable reads this through the instance, so a subclass changes the ribbon by overriding it
   * alone.
   */
  protected readonly heading: string = "风声";

  override onAwake(): void {
    this.ui.m_btn_later.onClick(this, this.onClosePanel);
  }

  override onEnable(guid: string): void {
    const { ui } = this;
    const { hint, row } = VQFastBommCtr.ins.getHint(guid) ?? {};
    const level = VQMainLevelTbl.getCfg(row?.mainlevel_id ?? 0);
    if (!hint || !row || !level) return this.leave();
    const isDungeon = row.type === BoomHintType.Dungeon;
    const kind = isDungeon ? "cave" : "lair";
    ui.m_ribbon.title = this.heading;
    // Only the first "battle" in the name is replaced: battle_3 would become cave_3 for a dungeon
    // and lair_3 for a monster.
    ui.m_stage.icon = stageURL(level.battleBg.replace("battle", kind));
    ui.m_txt_name.title = row.name;
    ui.m_txt_desc.text = row.desc;
    ui.m_txt_power.setVars({ power: StringUtils.convertNum(level.needFight) });
    ui.m_list_reward.show(row.reward);
    ui.m_time.until(hint.eT, { onEnd: () => this.leave() });
    ui.m_btn_fight.title = isDungeon ? "进去看看" : "挑战";
    ui.m_btn_fight.setClick(() =>
      VQBeStrongCtr.openBeStrongWarn(level.needFight, () =>
        isDungeon ? this.enter(guid, level.id) : this.fight(guid, level.id),
      ),
    );
    void showMonster(row.monster_id ?? 0, ui.m_monster, 1.2);
  }

  private fight(guid: string, levelId: number): void {
    // The view stays open when fightHint does not report success. destroyed is tested after the
    // call, since the view may be gone by then.
    if (VQFastBommCtr.ins.fightHint(guid, levelId) && !this.destroyed) this.close();
  }

  private enter(guid: string, levelId: number): void {
    this.close();
    VQFastBommCtr.ins.enterDungeon(guid, levelId);
  }

  private leave(): void {
    FloatEffect.upItems("它已经走远了");
    this.close();
  }
}

/** The same monster, met on the road. */
export class VQFastBoomEventFightView extends VQFastBoomEventHintView {
  protected override readonly heading = "拦路的";
}
