/*
 * Shows the rewards for the places of the player's tier, by evening or by season's end as `m_c1`
 * selects, with his own place above them. The place has to be asked for, so the first drawing does
 * without it and the answer draws again. `tier` remembers which tier was asked about, and a change
 * of tier starts a new inquiry from within `redraw`.
 */
import { ArenaPayday, enumArenaType } from "../../../message/enums";
import { GetArenaRankC2GS, GetArenaRankGS2C } from "../../../message/game/ArenaMsg";
import { JoinNewSceneGS2C } from "../../../message/game/FightMsg";
import { UI_VQArenaRankRewardView } from "../../../res/ui/VQArena";
import { askRecord } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { VQArenaGroupTbl, VQArenaRankTbl } from "../../tbl";
import { wallClock } from "../../utils/calendar";
import type { VQArenaRankRewardData } from "../Tips/records/players";
import { TipsBase } from "../Tips/TipsBase";
import { showBand } from "../VQRanking/view/showBand";
import { ArenaMgr } from "./ArenaMgr";

/** What the places in his tier bring every evening, and at the season's end. */
export class VQArenaRankRewardView extends TipsBase<
  UI_VQArenaRankRewardView,
  VQArenaRankRewardData
> {
  static override ui = UI_VQArenaRankRewardView;

  protected override readonly follows = [EventName.VQ_ARENA_UPDATE];

  private tier = 0;
  /** In the tier; 0 until it is told, and for one who is not ranked. */
  private place = 0;

  override onAwake(): void {
    this.ui.m_c1.onChanged(this, this.redraw);
  }

  override onEnable(record: VQArenaRankRewardData): void {
    super.onEnable(record);
    GSMIns.onRecord(JoinNewSceneGS2C, this, this.closePanel);
    this.inquire();
    this.redraw();
  }

  protected override inquire(): void {
    // Set before asking, and by the same rule as `group` in `redraw`. Otherwise the redraw after
    // the answer would find a difference and ask without end.
    this.tier = ownTier()?.group ?? 0;
    // A place in the former tier must not appear beside the new tier's name while the answer is
    // under way.
    this.place = 0;
    const request = { duan: this.tier, count: 1, arenaType: enumArenaType.common };
    askRecord(
      this,
      GetArenaRankC2GS.with(request),
      { answer: GetArenaRankGS2C },
      ({ rankList }) => {
        // Read when the answer arrives, not when it was asked for. At rank 57, with the tier's
        // first at 51, the place is 57 - 51 + 1 = 7; this is why one row (`count: 1`) is enough.
        const { rank } = DC.selfVo.arenaData;
        // Places are told among all, and those of a tier follow each other.
        this.place = rank > 0 && rankList.length > 0 ? rank - rankList[0].arenaRank + 1 : 0;
        this.redraw();
      },
    );
  }

  protected override redraw(): void {
    const { ui } = this;
    const { group = 0, name = "" } = ownTier() ?? {};
    if (group !== this.tier) this.inquire();
    const isDay = ui.m_c1.selectedIndex === 0;
    // Both are needed: the player may have lost his rank since the place was told.
    const isRanked = DC.selfVo.arenaData.rank > 0 && this.place > 0;
    const place = isRanked ? `你是${name}第${this.place}名` : `${name}的名次奖励`;
    // Both kinds of reward name the hour of `dayEndTime`; only the words before it differ.
    const { hour } = wallClock(ArenaMgr.inst.season.dayEndTime);
    ui.m_words.text = `${place}，${isDay ? "每晚" : "季末周日"}${hour}点寄到信箱`;
    const payday = isDay ? ArenaPayday.Evening : ArenaPayday.SeasonEnd;
    ui.m_list.setData(VQArenaRankTbl.getCfgArr(payday, group), (band, cell) =>
      showBand(band, cell),
    );
  }
}

/**
 * A function and not a stored value, since the score can change while the window is open.
 */
const ownTier = () => VQArenaGroupTbl.getCfgByScore(DC.selfVo.arenaData.score);
