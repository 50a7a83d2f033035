import type { Measure } from "./layout";

/** What stands in for a font that the device lacks. */
const FALLBACKS = `"Noto Sans CJK SC", "PingFang SC", sans-serif`;
/** Widths are measured at this size and scaled. */
const MEASURED_SIZE = 100;
/** Numbers count up without end; the table of widths starts anew when it has this many. */
const MOST_WIDTHS = 1000;

/** A canvas keeps every text that it has measured; a new one is taken after so many. */
const MOST_MEASURED = 1000;

const widths = new Map<string, number>();
let ruler: CanvasRenderingContext2D | undefined;
let measured = 0;

export const fonts = {
  /** For every text that names no font of its own and is written from now on. */
  defaultFont: "",

  /** Widths taken before a font had arrived are those of its stand-in. */
  forgetWidths(): void {
    widths.clear();
  },
};

/** The font string of a canvas or a page element. A font of a package goes by its item's name. */
export function cssFont(font: string, size: number, bold: boolean): string {
  const name = (font || fonts.defaultFont).replace(/^ui:.*\/|["\\]/g, "");
  return `${bold ? 700 : 400} ${size}px ${name ? `"${name}", ` : ""}${FALLBACKS}`;
}

/** Without a page: a code above 255 is one font size wide, any other half. */
export const fixedWidth: Measure = (text, size) => {
  let halves = 0;
  for (let i = 0; i < text.length; i++) halves += text.charCodeAt(i) > 255 ? 2 : 1;
  return (halves * size) / 2;
};

export function measureIn(font: string): Measure {
  if (typeof CanvasRenderingContext2D === "undefined") return fixedWidth;
  const family = font || fonts.defaultFont;
  return (text, size, bold) => {
    const key = `${family}${bold ? "\0" : "\n"}${text}`;
    let width = widths.get(key);
    if (width === undefined) {
      if (!ruler || ++measured > MOST_MEASURED) {
        ruler = document.createElement("canvas").getContext("2d")!;
        measured = 0;
      }
      ruler.font = cssFont(family, MEASURED_SIZE, bold);
      width = ruler.measureText(text).width / MEASURED_SIZE;
      if (widths.size >= MOST_WIDTHS) widths.clear();
      widths.set(key, width);
    }
    return width * size;
  };
}
