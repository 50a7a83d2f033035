/*
 * Shows the finds under judgement for one of the day's three treasures and opens the panel for
 * staking on them. The selected tab gives the treasure, and everything else is derived from it and
 * from the contest in VQNTreasureMgr. Contest news, a change of stock, a change of tab and the end
 * of the countdown all lead to the same full redraw, so no drawn state has to be kept in step by
 * hand.
 */
import { type NTBet, NTStage } from "../../../message/vq/VQRareTreasureMsg";
import { UI_VQNTreasureBetMainView } from "../../../res/ui/VQNTreasureBet";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, offer, UINameConst } from "../../manager/FGUI";
import { dropIconUrl, VQNTDefecftTbl, VQNTTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { frameUrl } from "../item/rewardLook";
import { showRules } from "../Tips/showRules";
import { BET_COIN, FINE, termsOf, treasureOf } from "./rules";
import { RULES } from "./rulesPage";
import { VQNTreasureMgr } from "./VQNTreasureMgr";
import { StringUtils } from "../../utils/StringUtils";

const OVER = { destroyOther: false, showAni: enumWindowAniType.Scale };

/** What is judged today, treasure by treasure, and may be bet on. */
export class VQNTreasureBetMainView extends FUIBase<UI_VQNTreasureBetMainView> {
  static override ui = UI_VQNTreasureBetMainView;

  private readonly mgr = VQNTreasureMgr.ins;

  override onAwake(): void {
    const { ui } = this;
    ui.m_c1.onChanged(this, this.refresh);
    ui.m_btn_detail.onClick(this, () => showRules(RULES));
    ui.m_btn_reward.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQNTreasureBetRewardView, {
        args: this.treasure,
        ...OVER,
      }),
    );
  }

  override onEnable(): void {
    E.ins
      .on(EventName.VQ_NT_CONTEST_CHANGED, this, this.refresh)
      .on(EventName.STOCK_CHANGED, this, this.refresh);
    this.refresh();
    this.mgr.refresh();
  }

  private get treasure(): number {
    // Until the contest has arrived there is no list to index, so treasure 1 stands in.
    return this.mgr.contest?.treasures[this.ui.m_c1.selectedIndex] ?? 1;
  }

  private refresh(): void {
    const { ui, treasure } = this;
    const { contest } = this.mgr;
    [ui.m_tab0, ui.m_tab1, ui.m_tab2].forEach((tab, at) => {
      // Without a contest the tabs are named after treasures 1, 2 and 3.
      tab.title = VQNTTbl.getCfg(contest?.treasures[at] ?? at + 1)?.name ?? "";
    });
    ui.m_name.text = VQNTTbl.getCfg(treasure)?.name ?? "";
    // The entries are shown only in these two stages. Being judged also implies that the contest
    // is there, which lets the code below read its entries directly.
    const isJudged = contest?.stage === NTStage.Contest || contest?.stage === NTStage.Over;
    const reason = this.mgr.whyClosed(treasure);
    const onEnd = () => {
      // Redraws at once from the data held, so that the closing shows before the server's answer.
      this.refresh();
      this.mgr.refresh(); // others have bet since
    };
    const closes = contest?.betsEnd[ui.m_c1.selectedIndex] ?? 0;
    // Either the reason for the closing stands in the timer's place, or the countdown runs to this
    // treasure's own closing time.
    if (reason) ui.m_times.stop(reason);
    else ui.m_times.until(closes, { words: "{time}后截止", onEnd });
    // Places decide the order first, then scores. While all places are still 0, the scores alone
    // decide: 90 stands above 70.
    const entries = isJudged
      ? contest.entries
          .filter((find) => treasureOf(find) === treasure)
          .toSorted((a, b) => a.ntrId - b.ntrId || b.score - a.score)
      : [];
    ui.m_empty.visible = entries.length === 0;
    ui.m_list.setData(entries, (find, cell) => {
      const row = VQNTDefecftTbl.getCfg(find.cfgId);
      cell.m_item.m_icon.url = dropIconUrl(row?.pic ?? "");
      cell.m_item.m_bg.icon = frameUrl(FINE);
      cell.m_name.text = `${contest?.names[find.username] ?? ""}找到的`;
      cell.m_bar.set({ max: 100, value: find.score });
      cell.m_num.text = find.ntrId ? `第${find.ntrId}名` : `${find.num}人猜它`;
      cell.m_bet.title = `已放${find.val}`;
      cell.m_c1.selectedIndex = Number(find.val > 0);
      // The reason is given as a function because it depends on the time and on what has been
      // staked by then.
      offer(
        this,
        cell.m_btn_bet,
        () => this.mgr.whyNoBet(find),
        () => openBet(find),
      );
    });
    const coin = ItemMgr.getItemName(BET_COIN);
    ui.m_count.text = `有${StringUtils.convertNum(DC.getItemCostNum(BET_COIN))}枚${coin}，一件最多放${termsOf(treasure).bettingmaxgold}枚`;
  }
}

function openBet(find: NTBet): void {
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQNTreasureBetView, { args: find, ...OVER });
}
