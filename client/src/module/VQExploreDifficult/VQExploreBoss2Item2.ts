/*
 * Fills one boss card from a difficulty row. The chapter's record in the manager gives the stars
 * and the hardest open difficulty, and this difficulty then decides the name, power and rewards
 * shown, while the stars decide the card's state.
 */
import type { BossCard } from "../../../res/ui/VQMainBoss";
import type { VQExploreDifficultyTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { portraitURL } from "../VQChapterShow/portraitURL";
import { DIFFICULTY_NAMES, itemShowOf, openLeader } from "./openLeader";
import { DIFFICULTIES, hardestOpen } from "./rules";
import { VQExploreDifficultMgr } from "./VQExploreDifficultMgr";

export type BossEntry = { type: 2; row: VQExploreDifficultyTbl };

/** A boss's card, at the hardest difficulty that is open. */
export class VQExploreBoss2Item2 {
  constructor(readonly ui: BossCard) {}

  setData({ row }: BossEntry): void {
    const { ui } = this;
    const mgr = VQExploreDifficultMgr.ins;
    const stars = mgr.getChapterStar(row.chapterId);
    const difficulty = hardestOpen(mgr.difficultData.get(row.chapterId));
    // Without a level row for this difficulty the power shown is 0.
    const power = mgr.getMainLevelCFGByCFGIdAndDiff(row.id, difficulty)?.needFight ?? 0;
    // One star already gives "open"; "locked" means no star yet, though the card still names a
    // difficulty and its rewards.
    ui.m_state.selectedPage = stars === DIFFICULTIES ? "cleared" : stars > 0 ? "open" : "locked";
    ui.m_img_boss.url = portraitURL(row.nodeIcon);
    ui.m_txt_name.text = row.nodeName;
    ui.m_label.title = DIFFICULTY_NAMES[difficulty];
    ui.m_txt_power.setVars({ power: StringUtils.convertNum(power) });
    ui.m_txt_level.setVars({ stars });
    ui.m_list_award.show(itemShowOf(row, difficulty), { claimed: stars === DIFFICULTIES });
    ui.m_btn_fight.setClick(() => openLeader(row));
  }
}
