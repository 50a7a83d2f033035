/*
 * Shows and claims the arena's rewards on three tabs: the weekly and the daily ones by seat, and
 * the achievements. A change of tab runs refresh, which fills either the bands and the player's
 * own standing or the list of achievements. Events call refreshOwn or refreshAchievements
 * directly, and both renew the dots on the tabs first, whichever tab is open. Claims pass through
 * one lock with a key for each kind, and what to claim is worked out at the moment of the tap.
 */
import { CrossArenaRewardKind, enumStatus } from "../../../message/enums";
import { GetAchievementMSG } from "../../../message/game/AchievementMsg";
import { JoinNewSceneGS2C } from "../../../message/game/FightMsg";
import { JJCRewardTakenC2GS } from "../../../message/game/JJCMsg";
import {
  type AchieveRow,
  type BandItem,
  UI_VQArenaCrossRewardView,
} from "../../../res/ui/VQArenaCross";
import { sendOnce } from "../../manager/ask";
import { GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { AchievementStatus, VQAchievementTbl, VQArenaCrossRankTbl } from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { dayStart, timeOfDay } from "../../utils/calendar";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { spokenTime } from "../../utils/spoken";
import { showRank } from "../kit/VQRankList";
import { crossAchievements, isTermDue, reachedAchievements, termOf } from "./claims";

enum Tab {
  Week = 0,
  Day = 1,
  Achievements = 2,
}

const LEAST_BETWEEN_TAPS_MS = 1000;
const PLAIN_STYLE = 3;

/** What the seats bring each day and each week, and what the best one ever has brought. */
export class VQArenaCrossRewardView extends FUIBase<UI_VQArenaCrossRewardView> {
  static override ui = UI_VQArenaCrossRewardView;

  private achievements: VQAchievementTbl[] = [];
  /** The day's reward is no second tap on the week's. */
  private readonly claims = Object.assign(new MsgLock(), { delay: LEAST_BETWEEN_TAPS_MS });

  /**
   * Whatever is not the day counts as the week, the achievements tab too: an event that calls
   * refreshOwn there fills in the weekly texts. A change to the day's tab writes them anew.
   */
  private get kind(): CrossArenaRewardKind {
    const isDay = this.ui.m_c1.selectedIndex === Tab.Day;
    return isDay ? CrossArenaRewardKind.Daily : CrossArenaRewardKind.Weekly;
  }

  override onAwake(): void {
    this.ui.m_c1.onChanged(this, this.refresh);
  }

  override onEnable(): void {
    // The rows are chosen once for each opening, before refresh draws them; their status is asked
    // at the drawing, so a claim shows without choosing again.
    this.achievements = crossAchievements();
    GSMIns.onRecord(JoinNewSceneGS2C, this, () => this.close());
    E.ins
      .on(EventName.VQ_ARENA_CROSS_RANK_REWARD_TAKEN, this, this.refreshOwn)
      .on(EventName.VQ_ARENA_CROSS_DATA_CHANGED, this, this.refreshOwn)
      .on(EventName.FINISH_ACHIEVE_TASK, this, this.refreshAchievements)
      .on(EventName.VQ_ARENA_CROSS_RANK_CHANGED, this, this.refreshAchievements);
    this.refresh();
  }

  private refresh(): void {
    const { ui } = this;
    if (ui.m_c1.selectedIndex === Tab.Achievements) return this.refreshAchievements();
    const bands = VQArenaCrossRankTbl.getCfgListByType(this.kind);
    ui.m_bands.setData(bands, (band, cell, at) => showBand(band, cell, at === bands.length - 1));
    this.refreshOwn();
  }

  private showDots(): void {
    const { m_tab0, m_tab1, m_tab2 } = this.ui;
    m_tab0.m_red.visible = isTermDue(CrossArenaRewardKind.Weekly);
    m_tab1.m_red.visible = isTermDue(CrossArenaRewardKind.Daily);
    m_tab2.m_red.visible = reachedAchievements().length > 0;
  }

  private refreshOwn(): void {
    const { ui, kind } = this;
    this.showDots();
    const { place, isTaken, reward } = termOf(kind);
    const isDay = kind === CrossArenaRewardKind.Daily;
    ui.m_place.text = place > 0 ? `第${place}席` : "还没点过名";
    ui.m_when.text = `${isDay ? "" : "周一"}${rollCall()}的座次`;
    ui.m_rewards.show(reward, { claimed: isTaken });
    // A missing reward means that the term brings him nothing, and the claim is then shown as not
    // reached.
    ui.m_claim.show({ reached: reward !== undefined, claimed: isTaken }, () => this.claim(), {
      why: "坐到点名，就有奖励",
    });
  }

  private claim(): void {
    const { kind } = this;
    if (this.claims.take(kind)) sendOnce(JJCRewardTakenC2GS.with({ reward_type: kind }));
  }

  private refreshAchievements(): void {
    const { ui, achievements } = this;
    this.showDots();
    // The dots belong to the whole window and are done by now; the rows wait until their own tab
    // is open, when refresh comes here again.
    if (ui.m_c1.selectedIndex !== Tab.Achievements) return;
    ui.m_achievements.setData(achievements, (row, cell) => this.showAchievement(row, cell));
  }

  private showAchievement(row: VQAchievementTbl, cell: AchieveRow): void {
    const status = VQAchievementTbl.checkAchiStatu(row);
    const claimed = status === AchievementStatus.Claimed;
    const shown = claimed
      ? enumStatus.yilingqu
      : status === AchievementStatus.Claimable
        ? enumStatus.kelingqu
        : enumStatus.def0;
    cell.m_title.text = row.title;
    cell.m_desc.text = row.desc;
    cell.m_rewards.show(row.reward, { claimed });
    // Page 2 is claimed, 1 can be claimed, and 0 is not reached yet.
    cell.m_state.selectedIndex = claimed ? 2 : Number(status === AchievementStatus.Claimable);
    cell.m_claim.show(shown, () => this.claimAchievements());
  }

  /** One tap takes all that is due. */
  private claimAchievements(): void {
    const cfgIds = reachedAchievements().map(({ id }) => id);
    // The length is asked first, so a tap with nothing due does not use up the lock's second.
    if (cfgIds.length > 0 && this.claims.take(GetAchievementMSG))
      sendOnce(GetAchievementMSG.with({ cfgIds }));
  }
}

/** The places are read out as the day turns: "早上五点". */
function rollCall(): string {
  return spokenTime(dayStart(ServerTime.serverTime, timeOfDay(DateUtil.resetHour)));
}

/** "1", "2-3", and "51+" for the last row. */
export function bandTitle([first, last]: readonly number[], isLast: boolean): string {
  // Asked before the places are compared, so [51, 100] as the last row reads "51+" and its upper
  // place is not shown.
  if (isLast) return `${first}+`;
  return first === last ? String(first) : `${first}-${last}`;
}

function showBand({ rank, reward }: VQArenaCrossRankTbl, cell: BandItem, isLast: boolean): void {
  const [first, last] = rank;
  // First places 1, 2 and 3 give styles 0, 1 and 2; from 4 on it is 3. The band [2, 3] thus has
  // style 1, yet hands 4 to showRank below, because it holds two places.
  const style = first <= PLAIN_STYLE ? first - 1 : PLAIN_STYLE;
  cell.m_style.selectedIndex = style;
  // A medal is for one alone.
  showRank(cell, first === last ? first : PLAIN_STYLE + 1);
  cell.m_rank.text = bandTitle(rank, isLast);
  cell.m_rewards.show(reward);
}
