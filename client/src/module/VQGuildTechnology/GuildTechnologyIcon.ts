/*
 * Draws one science of the plan from what the manager holds: its level, whether it is within
 * reach, and whether it is being learned. The id may be of any level, since each question is asked
 * of the whole line.
 */
import { UI_GuildTechnologyIcon } from "../../../res/ui/VQGuildTechnology";
import { VQGuildScienceTbl } from "../../tbl";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { levelsIn, lineOf, stemOf, TOP_LEVEL, isOpen } from "./rules";
import { scienceIcon } from "./scienceIcon";
import { VQGuildScienceMgr } from "./VQGuildScienceMgr";

/** A science of the plan, in the state of its line. */
export class GuildTechnologyIcon extends UI_GuildTechnologyIcon.Base {
  private _id = 0;

  /** Any level of the line. */
  get id(): number {
    return this._id;
  }

  show(id: number, isRecommended: boolean): void {
    this._id = id;
    const { ins } = VQGuildScienceMgr;
    const { activeScienceIds: unlocked, selfScienceIds: learned, selfLearningScience } = ins;
    const next = ins.getRealId(id);
    const level = levelsIn(id, learned);
    const guildLevel = VQGuildMgr.ins.selfGuildInfo?.fLv ?? 0;
    // Compared by stem, so the line is marked whichever of its levels is being learned.
    const isLearning = selfLearningScience.some((one) => stemOf(one.id) === stemOf(id));
    const canLearn = next > 0 && unlocked.includes(`${next}`);
    const isKnown = lineOf(id).some((one) => unlocked.includes(`${one}`));
    this.m_icon.icon = scienceIcon(id);
    this.m_name.text = VQGuildScienceTbl.getCfg(id)?.name ?? "";
    this.m_count.text = `${level}/${TOP_LEVEL}`;
    // Index 2 is a line learned whole. One unlocked level is enough for 1, even if isOpen refuses
    // the next.
    this.m_c1.selectedIndex =
      next === 0 ? 2 : isKnown || isOpen(next, guildLevel, unlocked) ? 1 : 0;
    this.m_c2.selectedIndex = Number(isRecommended);
    // Learning goes ahead of a level that could be learned.
    this.m_c3.selectedIndex = isLearning ? 2 : canLearn ? 1 : 0;
    this.m_red.improves = ins.calls(id);
  }
}

UI_GuildTechnologyIcon.bind(GuildTechnologyIcon);
