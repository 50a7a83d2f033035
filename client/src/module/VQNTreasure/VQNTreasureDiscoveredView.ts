/*
 * Draws the yard from the contest and the owned treasures that VQNTreasureMgr holds, and leads on
 * to the rules, the bets and the search. Opening it draws what is known and asks the server for
 * the contest, and the answer comes back as an event that draws it again. The stage of the contest
 * selects the texts, the countdown and whether the remaining finds are shown. A successful search
 * arrives as an event of its own, which plays the effect on the treasure's stand.
 */
import { timer } from "../../../../engine";
import { type NTBet, NTStage } from "../../../message/vq/VQRareTreasureMsg";
import { type ArtifactItem, UI_VQNTreasureDiscoveredView } from "../../../res/ui/VQNTreasure";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, offer, UINameConst } from "../../manager/FGUI";
import { dropIconUrl, VQNTDefecftTbl, VQNTShowTbl, VQNTTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { FloatEffect } from "../floatText/FloatEffect";
import { showRules, showRuleText } from "../Tips/showRules";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { settings, treasureOf, treasuresOf } from "./rules";
import { VQNTreasureMgr } from "./VQNTreasureMgr";
import { RULES } from "./rulesPage";

const OVER_YARD = { destroyOther: false, showAni: enumWindowAniType.Scale };
const STAGES: Record<NTStage, string> = {
  [NTStage.Closed]: "下一场还没开",
  [NTStage.Screening]: "找宝初审",
  [NTStage.Contest]: "老师傅会审",
  [NTStage.Over]: "评完了",
};
/**
 * {time} is where the countdown puts the time left.
 */
const UNTIL: Record<NTStage, string> = {
  [NTStage.Closed]: "{time}后开场",
  [NTStage.Screening]: "初审还剩{time}",
  [NTStage.Contest]: "会审还剩{time}",
  [NTStage.Over]: "下一场{time}后开",
};

/** The yard: the day's treasures on their stands, as complete as the player has found them. */
export class VQNTreasureDiscoveredView extends FUIBase<UI_VQNTreasureDiscoveredView> {
  static override ui = UI_VQNTreasureDiscoveredView;
  override beginsAnew = true;
  override blockOther = true;

  private readonly mgr = VQNTreasureMgr.ins;

  override onAwake(): void {
    const { ui } = this;
    VQCurrencyBar.fill(ui.m_top, this.module);
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_rules.onClick(this, () => showRules(RULES));
    ui.m_btn_list.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQNTreasureBetListView, OVER_YARD),
    );
    ui.m_btn_bet.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQNTreasureBetMainView, OVER_YARD),
    );
    // The button asks for a reason against searching first; onFind then checks the price.
    offer(this, ui.m_btn_find, () => this.mgr.whyNoFind(), this.onFind);
  }

  override onEnable(_args?: unknown): void {
    E.ins.on(EventName.VQ_NT_CONTEST_CHANGED, this, this.refresh);
    // Whether bets are open is judged by the server's clock, so a correction of it calls for a
    // redraw.
    E.ins.on(EventName.SERVER_TIME_UPDATE, this, this.refresh);
    E.ins.on(EventName.STOCK_CHANGED, this, this.refresh);
    E.ins.on(EventName.VQ_NT_FOUND, this, this.onFound);
    this.refresh();
    this.mgr.refresh();
  }

  private get stands(): ArtifactItem[] {
    return [this.ui.m_item0, this.ui.m_item1, this.ui.m_item2];
  }

  private refresh(): void {
    const { ui, mgr } = this;
    const { contest } = mgr;
    const stage = contest?.stage ?? NTStage.Closed;
    // Before the contest is known, the stands show the treasures of the first contest day.
    const treasures = contest?.treasures ?? treasuresOf(0);
    this.stands.forEach((stand, at) => this.showArtifact(stand, treasures[at]));
    ui.m_stage.title = STAGES[stage];
    ui.m_time.visible = contest !== undefined;
    // When the stage runs out, the client does not work out the next one itself but asks the
    // server for it.
    if (contest)
      ui.m_time.until(contest.eT, { words: UNTIL[stage], onEnd: () => this.mgr.refresh() });
    // Stage values below 1 share the line of type 1.
    const line = VQNTShowTbl.getAllCfg().find(({ type }) => type === Math.max(1, stage));
    ui.m_say.title = line?.dialog ?? "";
    const { find_cost, find_count } = settings();
    ui.m_btn_find.show(find_cost[0]);
    ui.m_btn_find.m_red.improves = mgr.canFind;
    ui.m_left.text =
      stage === NTStage.Screening ? `今天还能找${contest?.finds ?? 0}/${find_count}次` : "";
    ui.m_btn_list.m_red.visible = mgr.hasWon;
    ui.m_btn_bet.m_icon.visible = false;
    // The latest closing time of the treasures counts, so betting reads as open while at least one
    // still takes bets. The 0 covers an empty list and the other stages.
    const closes = stage === NTStage.Contest ? Math.max(0, ...(contest?.betsEnd ?? [])) : 0;
    const isOpen = closes > ServerTime.serverTime;
    ui.m_btn_bet.m_price.text = isOpen ? "正在猜" : "看看行情";
    // Each redraw sets its own timer, so the earlier one has to go or they would pile up.
    timer.clear(this, this.refresh);
    // Redraws when the last bets close: 90 seconds ahead makes a delay of 90000 milliseconds.
    if (isOpen) timer.once((closes - ServerTime.serverTime) * 1000, this, this.refresh);
  }

  /** What runs in the contest counts as much as what the player owns. */
  private showArtifact(stand: ArtifactItem, id: number): void {
    const row = VQNTTbl.getCfg(id);
    if (!row) return;
    // The entries also hold finds of other players, hence the comparison by username.
    const own = this.mgr.contest?.entries.filter(
      (find) => treasureOf(find) === id && find.username === DC.selfVo.username,
    );
    const scores = (own ?? []).map(({ score }) => score);
    // The best of the owned piece and the player's entries: 40 owned with entries of 55 and 30
    // gives 55. With neither, it is 0, and the stand shows pic2 and its other state.
    const best = Math.max(0, this.mgr.owned.ntDic[id]?.score ?? 0, ...scores);
    stand.m_icon.url = dropIconUrl(best > 0 ? row.pic : row.pic2);
    stand.m_name.title = row.name;
    stand.m_bar.set({ max: 100, value: best });
    stand.m_c1.selectedIndex = Number(best > 0);
    stand.setClick(() => showRuleText(row.name, row.desc));
  }

  private onFind(): void {
    // The price is checked at the click, and nothing is sent if the check fails.
    if (this.ui.m_btn_find.check()) this.mgr.find();
  }

  /** It lights up on its stand. */
  private onFound(find: NTBet): void {
    const at = this.mgr.contest?.treasures.indexOf(treasureOf(find)) ?? -1;
    // The manager has already added the find to the entries, so the stand shows its new score
    // before the effect plays.
    this.refresh();
    this.stands.at(at)?.m_t0.play();
    const name = VQNTDefecftTbl.getCfg(find.cfgId)?.name ?? "";
    FloatEffect.upItems(`${name}，完整度${find.score}`);
  }
}
