/*
 * Lays out labelled exhibits as one scrolling list with a title above each section. The sections
 * are flattened into lines: a string is a title, an array is a row already packed to fit. The
 * list's callback turns a line into the children of its cell, and declare runs only there.
 */
import { column, group, holder, list, type Make, type Members, shape } from "../../engine";
import { colours, heading, headingOnDark, note, noteOnDark } from "../res/ui/VQCommon";

export interface Exhibit {
  label: string;
  /** What it takes of a shelf, with its label. */
  width: number;
  /** Asked for only when it is scrolled into view. */
  declare(): Make;
}

export type Sections = Record<string, Exhibit[]>;

const ROOM = 1040;
const GAP = 16;

export const groundOf = (isDark: boolean): Make =>
  shape(isDark ? colours.deep : colours.paper[1], { inset: 0 });

/** A page that scrolls through exhibits, as many side by side as fit, under their sections' titles. */
export function shelves(sections: Sections, isDark: boolean, over: Members = {}): Make {
  const [title, label] = isDark ? [headingOnDark, noteOnDark] : [heading, note];
  const lines = Object.entries(sections).flatMap(([name, exhibits]) => [name, ...packed(exhibits)]);
  const shelf = holder({ fillX: true, gap: GAP, align: "end" }).with({ layout: "row" });
  const exhibited = ({ label: words, width, declare }: Exhibit) =>
    column(
      { width, gap: 8 },
      { thing: declare(), label: label(words, { fontSize: 30, maxWidth: width, minFontSize: 0 }) },
    );

  return group({
    ground: groundOf(isDark),
    m_list: list(shelf, { inset: 0, padding: [24, 20], gap: 28, virtual: true }).setup((all) =>
      all.setData(lines, (line, cell) => {
        // A cell may still hold another line's children, so it is emptied first, and justify is
        // set for both kinds.
        cell.removeChildren(true);
        cell.justify = typeof line === "string" ? "start" : "center";
        for (const each of typeof line === "string" ? [title(line)] : line.map(exhibited))
          cell.addChild(each.create());
      }),
    ),
    ...over,
  });
}

/**
 * Fills rows greedily and keeps the order. Six exhibits of 160 with five gaps of 16 take exactly
 * 1040, so a seventh opens a new row. Widths must be above 0, as the first exhibit has to open a
 * row.
 */
function packed(exhibits: Exhibit[]): Exhibit[][] {
  const lines: Exhibit[][] = [];
  let left = 0;
  for (const exhibit of exhibits) {
    if (exhibit.width > left) {
      lines.push([]);
      left = ROOM;
    }
    lines[lines.length - 1].push(exhibit);
    left -= exhibit.width + GAP;
  }
  return lines;
}
