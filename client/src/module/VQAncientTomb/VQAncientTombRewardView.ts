/*
 * Lists the chests of one layer with their contents, multiplied as they would be if opened now.
 * When the player's run is under way on this very layer, its rate, mirrors and present chest
 * quality count; otherwise the layer's first quality and a single rate are shown. The quality also
 * decides which row is marked and which hint each great chest gets.
 */
import { UI_VQAncientTombRewardView } from "../../../res/ui/VQAncientTomb";
import { DC } from "../../manager/DataCenter";
import { FUIBase } from "../../manager/FGUI";
import { type VQAncientTombExplorationTbl, VQAncientTombTreasureTbl } from "../../tbl";
import { WHOLE } from "../VQProp/attributes";
import { CHEST_QUALITIES } from "./overTomb";
import { chestQuality, isUnderWay, mirrorFactor } from "./rules";

/**
 * The highest quality with a picture of its own here: type 6 is drawn with chest 5.
 */
const CHESTS = 5;
/** Of a chest below the present one, that one, and those above it. */
const hints = ["已经擦过了", "现在开就是它", "多擦几下"];

/** What the chests of a layer hold, the best first. */
export class VQAncientTombRewardView extends FUIBase<UI_VQAncientTombRewardView> {
  static override ui = UI_VQAncientTombRewardView;
  override beginsAnew = true;

  override onEnable(layer: VQAncientTombExplorationTbl): void {
    const run = DC.tombData;
    const isHere = run && isUnderWay(run) && run.curLayer === layer.id;
    const reached = isHere ? chestQuality(layer, run) : layer.first_quality;
    const rate = isHere ? run.rate : 1;
    // The mirror factor counts in parts of WHOLE: a rate of 2 with one and a half WHOLE gives 3.
    const mirrored = isHere ? (rate * mirrorFactor(run)) / WHOLE : 1;
    // Type 0 is the small chest and stays in; great chests below the layer's first quality cannot
    // come up. Filtering makes a new array, so sorting leaves the table's order alone.
    const rows = (VQAncientTombTreasureTbl.groupById[layer.treasure_reward] ?? [])
      .filter(({ treasure_type: type }) => type === 0 || type >= layer.first_quality)
      .sort((a, b) => b.treasure_type - a.treasure_type);
    this.ui.m_ribbon.title = `第${layer.id}层`;
    this.ui.m_list.setData(rows, ({ treasure_type: type, treasure_rewardshow }, cell) => {
      cell.m_state.selectedIndex = type === reached ? 1 : 0;
      cell.m_chest.icon = `dynamic/prop/${type ? `chest${Math.min(type, CHESTS)}Open` : "chest1"}.png`;
      cell.m_title.text = type ? `${CHEST_QUALITIES[type - 1]}品大箱` : "小木箱";
      // With quality 3 reached, type 2 gives -1 and so the first hint, type 3 the second, type 4
      // the third.
      cell.m_note.text = type ? hints[Math.sign(type - reached) + 1] : "路上捡的";
      // Of a broken number he gets at least the whole part.
      const countOf = (count: number) => Math.floor(count * (type ? mirrored : rate));
      // Mirrors act on great chests alone. At a rate of 1 and a mirrored factor of 1.5, a count of
      // 3 becomes 4 in a great chest and stays 3 in a small one.
      cell.m_rewards.show(treasure_rewardshow.map(([key, count]) => [key, countOf(count)]));
    });
  }
}
