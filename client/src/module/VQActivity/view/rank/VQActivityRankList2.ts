/*
 * One component with two pages: the whole ranking, or the rewards of its bands. `setData` and
 * `refreshReward` each choose their page before filling it, so a caller can switch by calling the
 * other. The reward rows are drawn by `showRewards`, which the separate reward windows share.
 */
import { type RewardRow, UI_VQActivityRankList2 } from "../../../../../res/ui/VQActivityRank";
import { VQActivityRankTbl } from "../../../../tbl";
import { NO_MEDAL, showRank } from "../../../kit/VQRankList";
import { rewardOfPlace } from "../../rules";
import type { VQActivityNode } from "../../VQActivityNode";
import { guildPictures, placesOf } from "./standings";

const [RANKING, REWARDS] = [0, 1];
/** "26.4万": the rewards before the scores stand below one another. */
const SCORE_WIDTH = 124;

/** A whole ranking, or what its places pay. */
export class VQActivityRankList2 extends UI_VQActivityRankList2.Base {
  setData(node: VQActivityNode | undefined, _shareFirst = false, isguild = false): void {
    if (!node) return;
    this.m_c1.selectedIndex = RANKING;
    this.m_ranks.m_nameTitle.text = isguild ? "探宝团" : "玩家";
    const places = placesOf(node, ({ value1 }) => value1);
    const rows = places.map(({ info }) => info);
    const lineOf = (_: object, at: number) => {
      // `rows` was mapped from `places`, so the same index gives the place that belongs to a row.
      const { info, value, rank } = places[at];
      const rewards = rewardOfPlace(node.config.id, rank, info.value1);
      const score = { score: value, rewards };
      return isguild
        ? {
            ...score,
            name: info.fName,
            detail: "",
            icon: guildPictures(info.fFlagStr),
            isOwn: false,
          }
        : score;
    };
    // The player's own row stands apart from the list and needs the same width, or its rewards
    // would not line up with the others.
    this.m_ranks.m_own.m_score.set({ minWidth: SCORE_WIDTH });
    // For guilds there is no own row, and a tap on a row does nothing; for players the spread adds
    // nothing.
    this.m_ranks.show(rows, lineOf, {
      each: (_, cell) => cell.m_score.set({ minWidth: SCORE_WIDTH }),
      ...(isguild && { own: false, onTap: () => {} }),
    });
  }

  refreshReward(node: VQActivityNode): void {
    this.m_c1.selectedIndex = REWARDS;
    showRewards(this.m_list, node);
  }
}

/** Fills a list with the bands of an activity's ranking. */
export function showRewards(
  list: { setData(rows: readonly VQActivityRankTbl[], each: typeof renderReward): void },
  { config }: VQActivityNode,
): void {
  list.setData(VQActivityRankTbl.getCfgArrByAId(config.id), renderReward);
}

function renderReward({ rank, bonus, limit }: VQActivityRankTbl, cell: RewardRow): void {
  // A band of [4, 10] is shown as "4-10". A band of [1] has no end, so `last` becomes 1 as well
  // and the place keeps what `showRank` gave it.
  const [first, last = first] = rank;
  cell.m_c2.selectedPage = "reward";
  showRank(cell, first);
  // Only a single place has a medal.
  if (last !== first) {
    cell.m_place.selectedIndex = NO_MEDAL;
    cell.m_rank.text = `${first}-${last}`;
  }
  cell.m_note.text = limit ? `需达到 ${limit}` : "";
  cell.m_rewards.show(bonus);
}

UI_VQActivityRankList2.bind(VQActivityRankList2);
