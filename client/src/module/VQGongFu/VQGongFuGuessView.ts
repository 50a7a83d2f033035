/*
 * Draws the day's guesses, takes stakes on their options, and lists the bets the player has
 * placed. Opening the view requests bet data and at once draws from what VQGongFuCtrl already
 * holds. Each drawing reads tables, pools, outcomes and the server clock anew, and the countdown
 * calls for another drawing when it runs out. The view itself remembers little: the chosen stake
 * lives in the m_stake controller, from which a tap on a bet button takes its amount.
 */
import { BetKind, BetOutcome } from "../../../message/enums";
import type { cBetPlayer } from "../../../message/vq/tournamentData";
import { type BetRow, type GuessItem, UI_VQGongFuGuessView } from "../../../res/ui/VQGongFu";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase, offer } from "../../manager/FGUI";
import { type ItemPair, VQGongFuGuessTbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { townName } from "./entrants";
import { VQGongFuData } from "./GFData";
import {
  BET_COIN,
  BETS_CLOSED,
  optionsOf,
  returnOf,
  takesBets,
  timeIn,
  tournamentBegin,
  whyNoBet,
} from "./rules";
import { VQGongFuCtrl } from "./VQGongFuCtrl";

const STAKES = [10, 50, 200];
const TITLES = { [BetKind.Winner]: "哪边的灯亮", [BetKind.Survivors]: "赢的那边还站着几个" };
const DECIDED = "灯亮过了，看看猜中没有";

/** The guesses of the day, and what has become of the player's. */
export class VQGongFuGuessView extends FUIBase<UI_VQGongFuGuessView> {
  static override ui = UI_VQGongFuGuessView;

  protected override readonly follows = [
    EventName.VQ_GONGFU_BET_CHANGED,
    EventName.VQ_GONGFU_FIGHT_IS_END,
  ];

  private bar!: VQCurrencyBar;

  private get stake(): number {
    // The controller's index picks the amount, so index 2 gives 200; an index outside the list,
    // such as -1, falls back to 10.
    return STAKES[this.ui.m_stake.selectedIndex] ?? STAKES[0];
  }

  override onAwake(): void {
    const { ui } = this;
    this.bar = new VQCurrencyBar(ui.m_top);
    this.bar.currModule = this.module;
    // A button's place in this array becomes the controller's index, so the order must match
    // STAKES.
    [ui.m_stake0, ui.m_stake1, ui.m_stake2].forEach((button, at) =>
      button.onClick(this, () => (ui.m_stake.selectedIndex = at)),
    );
  }

  override onEnable(): void {
    E.ins.on(EventName.HOURLY_TIME_SIGNAL, this, this.inquire);
    this.bar.onEnable();
    this.inquire();
    this.redraw();
  }

  protected override inquire(): void {
    VQGongFuCtrl.inst.requestBetData();
  }

  override onDisable(): void {
    this.bar.onDisable();
  }

  protected override redraw(): void {
    const { ui } = this;
    const rows = VQGongFuGuessTbl.getCfgByDay(DateUtil.getDay());
    // With a single row, rows.at(1) is undefined, and showGuess then hides the second item.
    [ui.m_item0, ui.m_item1].forEach((item, at) => this.showGuess(item, rows.at(at)));
    ui.m_none.visible = rows.length === 0;
    ui.m_time.visible = rows.length > 0;
    // Stakes can be chosen while at least one guess is undecided; with no rows, some() is false
    // and they are hidden too.
    ui.m_stakes.visible = rows.some(
      ({ qu, type }) => VQGongFuCtrl.inst.data.outcomeOf(qu, type) === undefined,
    );
    // One countdown serves both guesses and goes by the first row's times.
    if (rows[0]) this.showTime(rows[0]);
    const bets = VQGongFuCtrl.inst.data.betData.betPlayers ?? [];
    // toReversed copies, so the newest entry shows on top while the shared list keeps its order.
    ui.m_bets.setData(bets.toReversed(), showBet);
    ui.m_room.visible = rows.length > 0;
    ui.m_noBets.visible = rows.length > 0 && bets.length === 0;
  }

  /** Until the bets open, and then until they close. */
  private showTime({ open_time, close_time, qu, type }: VQGongFuGuessTbl): void {
    const begun = tournamentBegin(ServerTime.serverTime);
    const [opens, closes] = [timeIn(begun, open_time), timeIn(begun, close_time)];
    // Redrawing at the end of the first countdown leads into the other branch, which then counts
    // to the closing time.
    const onEnd = () => this.redraw();
    const { m_time } = this.ui;
    if (ServerTime.serverTime < opens) m_time.until(opens, { words: "{time}后开始", onEnd });
    else {
      const isDecided = VQGongFuCtrl.inst.data.outcomeOf(qu, type) !== undefined;
      m_time.until(closes, { ended: isDecided ? DECIDED : BETS_CLOSED, onEnd });
    }
  }

  private showGuess(item: GuessItem, row: VQGongFuGuessTbl | undefined): void {
    item.visible = row !== undefined;
    if (!row) return;
    const kind: BetKind = row.type;
    const { data } = VQGongFuCtrl.inst;
    const { betData, userListData } = data;
    const pool = betData.getBetData(row.qu, kind);
    const outcome = data.outcomeOf(row.qu, kind);
    const isOpen = takesBets(row, ServerTime.serverTime);
    // The comparison with false is strict: without a coin record the value is undefined and no
    // free coins are offered.
    const isFree = isOpen && betData.getBetCoin(row.qu, kind)?.isGet === false;
    // Divisions count from 1, the names from 0.
    item.m_title.text = `${VQGongFuData.quNames[row.qu - 1]} · ${TITLES[kind]}`;
    item.m_btn_free.visible = item.m_btn_free.m_red.visible = isFree;
    item.m_btn_free.setClick(() => VQGongFuCtrl.inst.takeFreeCoin(row.id));
    const staked = betData.getStaked(row.qu, kind);
    const own = staked > 0 ? `你放了${staked}/${row.guess_max}枚` : `每场最多放${row.guess_max}枚`;
    item.m_total.text = pool ? `${pool.betTotalPlayer}个人放了${pool.betTotal}枚，${own}` : own;
    // Option 0 is the blue town and option 1 the red one, the same numbering victoryAfter uses for
    // the winner.
    const towns = userListData && [userListData.blueSvrId, userListData.redSvrId];
    item.m_options.setData(optionsOf(kind), ({ name }, cell, option) => {
      const money = pool?.betMoney[option] ?? 0;
      const town = kind === BetKind.Winner && towns ? townName(towns[option]) : "";
      cell.m_name.text = town || name;
      // A maximum of at least 1 keeps the bar from having an empty range while nothing is staked.
      cell.m_bar.max = Math.max(pool?.betTotal ?? 0, 1);
      cell.m_bar.value = money;
      // With 300 coins in the pool and 100 on this option it reads ×3.00, unless the row's
      // max_return sets a lower cap.
      cell.m_odds.text = pool ? `×${returnOf(pool, option, row).toFixed(2)}` : "";
      cell.m_btn_bet.visible = outcome === undefined;
      cell.m_right.visible = option === outcome;
      // The clock is read at each call, but staked keeps its value from this drawing until the
      // next redraw.
      const whyNot = () => whyNoBet(row, staked, ServerTime.serverTime);
      offer(this, cell.m_btn_bet, whyNot, () => {
        // The last stake is what the pool still takes of him.
        const coins = Math.min(this.stake, row.guess_max - staked);
        // With 10 of 200 staked and the 200 button chosen, coins is 190, and the balance is
        // checked against that reduced sum.
        const cost: ItemPair = [BET_COIN, coins];
        if (DC.chkItemCostEnough([cost])) VQGongFuCtrl.inst.bet(kind, row.qu, option, coins);
      });
    });
  }
}

function showBet(bet: cBetPlayer, cell: BetRow): void {
  // A type of 0 is taken for a bet on the winner.
  const kind = bet.type || BetKind.Winner;
  // For a bet on the winner, pet holds a server id; for one on the survivors, an index into the
  // options.
  const choice = kind === BetKind.Winner ? townName(bet.pet) : optionsOf(kind)[bet.pet]?.name;
  const isSettled = bet.isSettle > 0;
  cell.m_name.text = `${VQGongFuData.quNames[bet.qu - 1]} · ${choice ?? ""}`;
  const outcome = bet.isSettle === BetOutcome.Won ? "猜中了" : "没中，有兽粮";
  cell.m_state.text = `${bet.betMoney}枚 · ${isSettled ? outcome : "还没分晓"}`;
  cell.m_c1.selectedIndex = Number(isSettled);
  cell.m_claim.visible = isSettled;
  cell.m_rewards.show(bet.reward, { claimed: bet.isReward });
  // The button shows for settled bets alone, so reached can be fixed at true.
  cell.m_claim.show({ reached: true, claimed: bet.isReward }, () =>
    VQGongFuCtrl.inst.takeBetReward(bet.guid),
  );
}
