/*
 * Lists the worms with their power and best guild rewards, and sends the level of the chosen one.
 * The cells stand in the order of worms(), so an index in the list is an index in that array, both
 * when the present worm is marked and when the choice is read.
 */
import { UI_VQGuildWorldBossSelectView } from "../../../res/ui/VQGuildWorldBoss";
import { FUIBase, offer } from "../../manager/FGUI";
import { VQGuildWorldBossSettingTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { TierKind, tiersOf, worms } from "./rules";
import { VQGuildWorldBossMgr } from "./VQGuildWorldBossMgr";

/** The leaders choose in what mood it comes. */
export class VQGuildWorldBossSelectView extends FUIBase<UI_VQGuildWorldBossSelectView> {
  static override ui = UI_VQGuildWorldBossSelectView;

  override onAwake(): void {
    // The button asks the manager's reason against a change and gets choose() as its action.
    offer(this, this.ui.m_btn_sure, () => VQGuildWorldBossMgr.ins.whyNoMood(), this.choose);
  }

  override onEnable(): void {
    this.redraw();
    const at = worms().indexOf(VQGuildWorldBossMgr.ins.getBossConfig());
    this.ui.m_list.selectedIndex = at;
    // The list must be filled and the row marked first, as the present worm may lie outside the
    // visible part.
    this.ui.m_list.scrollToView(at);
  }

  protected override redraw(): void {
    // Pairs of level and power. Without the settings row the map is empty and each power reads 0.
    const powers = new Map(VQGuildWorldBossSettingTbl.getCfg(1)?.level_power ?? []);
    this.ui.m_list.setData(worms(), ({ id, level, name }, cell) => {
      cell.m_level.title = `脾气 ${level}`;
      cell.m_title.text = name;
      cell.m_power.setVars({ power: StringUtils.convertNum(powers.get(level) ?? 0) });
      // The last three guild tiers, or fewer if there are not so many; their rewards are joined
      // into one row.
      const best = tiersOf(id, TierKind.Guild).slice(-3);
      cell.m_rewards.show(best.flatMap(({ showReward }) => showReward));
    });
  }

  private choose(): void {
    const row = worms().at(this.ui.m_list.selectedIndex);
    if (!row) return;
    // The message and the closing wait for the callback, so the panel stays open until then.
    VQGuildWorldBossMgr.ins.setLevel(row.level, () => {
      FloatEffect.upItems("设置成功");
      this.close();
    });
  }
}
