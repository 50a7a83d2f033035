import type { InlinePicture, Marks, Run } from "./markup";

/** The width of some letters of one size and weight. */
export type Measure = (text: string, size: number, bold: boolean) => number;

export interface Setting {
  size: number;
  bold: boolean;
  /** Between letters, and between lines. */
  spacing: number;
  leading: number;
  /** Lines break here; `Infinity` keeps them whole. */
  wrapAt: number;
  measure: Measure;
}

/** Letters of one look, or a picture, in their place on a line. */
export interface Piece {
  content: string | InlinePicture;
  marks: Marks;
  size: number;
  bold: boolean;
  x: number;
  width: number;
  height: number;
}

export interface Line {
  pieces: Piece[];
  y: number;
  width: number;
  height: number;
}

export interface Block {
  lines: Line[];
  width: number;
  height: number;
}

/** What becomes of a text that is larger than its box. */
export type Overflow = "visible" | "shrink" | "ellipsis";

export interface Frame {
  width: number;
  height: number;
  overflow: Overflow;
  leastZoom: number;
}

const SHRINK_STEP = 0.04;
/** A line is this much higher than its letters are large. */
const LINE_HEIGHT = 1.3;
/** Chinese characters stand in the middle of a line when their baseline is this far below it. */
export const BASELINE = 0.375;
const ELLIPSIS = "…";
/** Sums of measured widths may miss a width that was taken from them by this much. */
const SLACK = 0.01;

/** A Latin word or a number, an emoji with what is joined to it, or any single letter. */
const UNIT =
  /[A-Za-z0-9\u00c0-\u024f]+(?:[.,:/'_-][A-Za-z0-9]+)*|\p{RI}{2}|.(?:[\p{M}\p{EMod}]|\u200d.)*/gsu;
const NEVER_FIRST = /^[，。、；：？！）》」』】〕〉”’…—～·％℃,.;:?!)\]}%]/;
const NEVER_LAST = /[（《「『【〔〈“‘￥([{$+]$/;

/** A last letter, with its full stop if there is one. */
const LONE = /^\p{Script=Han}[，。；：？！…）》」』”’]*$/u;

export const lineHeightOf = (size: number): number => Math.round(size * LINE_HEIGHT);

/** Sets runs into lines, which all begin at x = 0. */
export function layOut(runs: readonly Run[], setting: Setting): Block {
  const rows = paragraphsOf(runs, setting).flatMap((paragraph) => wrap(paragraph, setting));
  return stack(rows, setting);
}

/** Brings a block into a box as its `overflow` says: the block to show, and at which scale. */
export function fit(
  runs: readonly Run[],
  whole: Block,
  box: Frame,
  setting: Setting,
): { block: Block; zoom: number } {
  const { width, height, overflow, leastZoom } = box;
  let [block, zoom] = [whole, 1];
  // One line may be higher than its box: its letters are not.
  const fits = (): boolean =>
    block.width * zoom <= width + SLACK &&
    (block.lines.length === 1 || block.height * zoom <= height + SLACK);
  if (overflow === "visible" || width <= 0) return { block, zoom };

  const least = overflow === "shrink" ? Math.max(leastZoom, SHRINK_STEP) : 1;
  while (!fits() && zoom > least) {
    const wraps = setting.wrapAt !== Infinity;
    const isWide = !wraps && block.width * zoom > width + SLACK;
    zoom = Math.max(least, isWide ? width / block.width : zoom - SHRINK_STEP);
    if (wraps) block = layOut(runs, { ...setting, wrapAt: width / zoom });
  }
  return { block: fits() ? block : cutOff(block, width / zoom, height / zoom, setting), zoom };
}

/** Cuts a block down to a box; where something is left out, the line ends in an ellipsis. */
function cutOff(block: Block, width: number, height: number, setting: Setting): Block {
  const kept = block.lines.filter((line, i) => i === 0 || line.y + line.height <= height + SLACK);
  const rows = kept.map((line, i) => {
    const hidesMore = i === kept.length - 1 && kept.length < block.lines.length;
    if (!hidesMore && line.width <= width + SLACK) return line.pieces;
    const units = line.pieces.flatMap((piece) => lettersOf(piece, setting));
    const dots = pieceOf(ELLIPSIS, units.at(-1)?.marks ?? {}, setting);
    let room = width + SLACK - widthOf([dots], setting);
    const tooMany = units.findIndex((unit) => (room -= unit.width) < 0);
    if (tooMany >= 0) units.length = tooMany;
    return [...units, pieceOf(ELLIPSIS, units.at(-1)?.marks ?? dots.marks, setting)];
  });
  return stack(rows, setting);
}

function pieceOf(content: Piece["content"], marks: Marks, setting: Setting): Piece {
  const { size = setting.size, bold = setting.bold } = marks;
  if (typeof content === "string") {
    const spacing = setting.spacing && setting.spacing * [...content].length;
    const width = setting.measure(content, size, bold) + spacing;
    return { content, marks, size, bold, x: 0, width, height: lineHeightOf(size) };
  }
  const [top, right, bottom, left] = content.offsets;
  const width = Math.max(0, (content.width ?? size) + left + right) + setting.spacing;
  const height = Math.max(0, (content.height ?? size) + top + bottom);
  return { content, marks, size, bold, x: 0, width, height };
}

function lettersOf(piece: Piece, setting: Setting): Piece[] {
  if (typeof piece.content !== "string") return [piece];
  return (piece.content.match(UNIT) ?? [])
    .flatMap((unit) => (/^\w/.test(unit) ? [...unit] : unit))
    .map((letter) => pieceOf(letter, piece.marks, setting));
}

/** The smallest pieces between which a line may break, by paragraph. */
function paragraphsOf(runs: readonly Run[], setting: Setting): Piece[][] {
  const paragraphs: Piece[][] = [[]];
  for (const { content, marks } of runs)
    for (const unit of typeof content === "string" ? (content.match(UNIT) ?? []) : [content]) {
      if (unit === "\n") paragraphs.push([]);
      else paragraphs[paragraphs.length - 1].push(pieceOf(unit, marks, setting));
    }
  return paragraphs;
}

const isSpace = (piece: Piece): boolean => piece.content === " ";

function mayBreak({ content: before }: Piece, { content: after }: Piece): boolean {
  if (typeof after === "string" && NEVER_FIRST.test(after)) return false;
  return typeof before !== "string" || !NEVER_LAST.test(before);
}

/** The end of a line that leaves no single letter for the last one: another goes with it. */
function withCompany(units: Piece[], start: number, end: number, setting: Setting): number {
  if (end - start <= 4 || units.length - end > 3) return end;
  const left = units.slice(end).map(({ content }) => (typeof content === "string" ? content : "@"));
  if (!LONE.test(left.join(""))) return end;
  let at = end - 1;
  while (at > start && !mayBreak(units[at - 1], units[at])) at--;
  const [line, last] = [units.slice(start, at), units.slice(at)];
  // The block becomes neither wider nor higher.
  const isSmall =
    widthOf(last, setting) <= widthOf(line, setting) &&
    last.every(({ height }) => height === units[end].height);
  return isSmall ? at : end;
}

function wrap(paragraph: Piece[], setting: Setting): Piece[][] {
  const room = setting.wrapAt + setting.spacing + SLACK;
  const units = paragraph.flatMap((unit) => (unit.width > room ? lettersOf(unit, setting) : unit));
  const rows: Piece[][] = [];
  let start = 0;
  do {
    let end = start;
    let width = 0;
    while (end < units.length && (end === start || width + units[end].width <= room))
      width += units[end++].width;
    if (end < units.length) {
      // Punctuation takes the letter before it along; a line of nothing else breaks where it is full.
      let at = end;
      while (at > start && !mayBreak(units[at - 1], units[at])) at--;
      if (at > start) end = at;
      end = withCompany(units, start, end, setting);
    }
    const row = units.slice(start, end);
    if (end < units.length) while (row.length > 0 && isSpace(row[row.length - 1])) row.pop();
    rows.push(row);
    for (start = end; start < units.length && isSpace(units[start]);) start++;
  } while (start < units.length);
  return rows;
}

/** The spacing after the last letter does not count, so that spaced titles stand in the middle. */
const widthOf = (row: Piece[], { spacing }: Setting): number =>
  row.length > 0 ? row.reduce((sum, piece) => sum + piece.width, -spacing) : 0;

function stack(rows: Piece[][], setting: Setting): Block {
  let y = 0;
  let widest = 0;
  const lines = rows.map((row): Line => {
    const pieces = joined(row);
    const height = pieces.reduce(
      (highest, piece) => Math.max(highest, piece.height),
      pieces.length > 0 ? 0 : lineHeightOf(setting.size),
    );
    const line = { pieces, y, width: widthOf(row, setting), height };
    widest = Math.max(widest, line.width);
    y += height + setting.leading;
    return line;
  });
  return { lines, width: widest, height: y - setting.leading };
}

/** Neighbours of one look become one piece, which is drawn in one call. */
function joined(row: Piece[]): Piece[] {
  const pieces: Piece[] = [];
  let x = 0;
  for (const unit of row) {
    const last = pieces.at(-1);
    const isSame = last?.marks === unit.marks;
    if (isSame && typeof last.content === "string" && typeof unit.content === "string") {
      last.content += unit.content;
      last.width += unit.width;
    } else pieces.push({ ...unit, x });
    x += unit.width;
  }
  return pieces;
}
