/*
 * Shows the first five places of a ranking as cells side by side, for players or for guilds. The
 * places are built anew from the node at each call, so changing their ranks leaves the node's data
 * alone.
 */
import { UI_VQActivityRankList } from "../../../../../res/ui/VQActivityRank";
import { StringUtils } from "../../../../utils/StringUtils";
import { showPlayerHead } from "../../../VQOtherPlayer/playerHead";
import type { VQActivityNode } from "../../VQActivityNode";
import { guildPictures, placesOf, type RankedPlace } from "./standings";

const SHOWN = 5;

/** The first places of a ranking, side by side. */
export class VQActivityRankList extends UI_VQActivityRankList.Base {
  /** Who has as much as the first shares his place. */
  static getRankDataArr(node: VQActivityNode): RankedPlace[] {
    const places = placesOf(node, (_, cfg) => cfg?.limit);
    const best = places.at(0)?.info.value1;
    // Only ties with the first place are merged: scores of 90, 90 and 70 get the ranks 1, 1 and 3.
    // An empty ranking passes through unchanged.
    for (const place of places) if (place.info.value1 === best) place.rank = 1;
    return places;
  }

  /** `ishideTop` leaves the numbers of the places out. */
  setData(
    node: VQActivityNode | undefined,
    shareFirst = false,
    isguild = false,
    ishideTop = false,
  ): void {
    if (!node) return;
    const places = shareFirst
      ? VQActivityRankList.getRankDataArr(node)
      : placesOf(node, (_, cfg) => cfg?.limit);
    this.m_list.setData(places.slice(0, SHOWN), ({ info, rank }, cell) => {
      const [flag, logo] = guildPictures(info.fFlagStr);
      cell.m_head.visible = !isguild;
      // A cell may have shown a player before, so its tap is cleared first; a guild's cell stays
      // without one.
      cell.setClick(null);
      if (!isguild) showPlayerHead(cell.m_head, info, cell);
      cell.m_flag.set({ icon: flag, visible: isguild });
      cell.m_logo.set({ icon: logo, visible: isguild });
      cell.m_crown.set({ title: String(rank), visible: !ishideTop });
      cell.m_name.text = isguild ? info.fName : info.nickname;
      cell.m_score.text = StringUtils.convertNum(info.value1);
    });
  }
}

// Runs as the module loads, which is why the hall of the competitions imports it without taking a
// name from it.
UI_VQActivityRankList.bind(VQActivityRankList);
