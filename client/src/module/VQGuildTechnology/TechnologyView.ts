import { UI_TechnologyView } from "../../../res/ui/VQGuildTechnology";
import type { VQGuildScienceLayoutTbl } from "../../tbl";
import type { GuildTechnologyIcon } from "./GuildTechnologyIcon";
import { lineOf } from "./rules";
import { VQGuildScienceMgr } from "./VQGuildScienceMgr";

/** How a line of the plan looks. */
enum LineLook {
  Waiting,
  Lit,
  Hidden,
}

/** A row of a science tree. */
export class TechnologyView extends UI_TechnologyView.Base {
  get icons(): GuildTechnologyIcon[] {
    return [this.m_icon0, this.m_icon1, this.m_icon2];
  }

  private get downLines() {
    const { m_line0, m_line1, m_line2, m_line3, m_line4, m_line5 } = this;
    return [m_line0, m_line1, m_line2, m_line3, m_line4, m_line5];
  }

  private get acrossLines() {
    return [this.m_across0, this.m_across1];
  }

  /** What leads to a science is lit once the guild can study it. */
  show({ layout: [ids, down, across] }: VQGuildScienceLayoutTbl): void {
    this.hideAll();
    const isKnown = (id: number) =>
      VQGuildScienceMgr.ins.activeScienceIds.includes(`${lineOf(id)[0]}`);
    const look = (isLit: boolean) => (isLit ? LineLook.Lit : LineLook.Waiting);
    ids.forEach((id, at) => {
      if (id === 0) return;
      this.icons[at].visible = true;
      this.icons[at].show(id, this.judgeRecommend(id));
    });
    const isAnyKnown = ids.some((id) => id > 0 && isKnown(id));
    this.downLines.forEach((line, at) => {
      if (!down[at]) return;
      const id = ids[at % ids.length];
      line.m_c1.selectedIndex = look(id > 0 ? isKnown(id) : isAnyKnown);
    });
    this.acrossLines.forEach((line, at) => {
      if (across[at]) line.m_c1.selectedIndex = look(isAnyKnown);
    });
  }

  /** Whether any level of that line is the one to which the guild gives. */
  judgeRecommend(id: number): boolean {
    const line = lineOf(id);
    return VQGuildScienceMgr.ins.donatingScience.some(
      (one) => one.recommend && line.includes(one.id),
    );
  }

  hideAll(): void {
    for (const line of [...this.downLines, ...this.acrossLines])
      line.m_c1.selectedIndex = LineLook.Hidden;
    for (const icon of this.icons) icon.visible = false;
  }
}

UI_TechnologyView.bind(TechnologyView);
