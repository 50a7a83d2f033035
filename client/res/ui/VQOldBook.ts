/*
 * Declares two full-screen views, one that opens an old book on its picture and title and one that
 * shows an antique found for it. Both spread `around` for the dim layer, banner, button and
 * opening animation, and both put a `page` column built from `PAGE` in the middle. The page holds
 * the shared title row and `ShowPart`, whose controllers pick what the picture frame shows.
 * Nothing here fills in data: the owner sets texts, pictures and controller pages on the named
 * children, and `BookNumber` turns the signs it is given into Chinese numerals.
 */
import {
  column,
  component,
  controller,
  group,
  loader,
  row,
  stack,
  transition,
  type UI,
  UIComponent,
} from "../../../engine";
import {
  banner,
  button,
  dim,
  heading,
  icon,
  itemCell,
  nameText,
  note,
  onPaper,
  paragraph,
  part,
  progressBar,
  screen,
  widget,
} from "./VQCommon";
import { turning } from "./VQCommon/showcase";

const PACKAGE = "VQOldBook";
/**
 * `PAGE` pads 70 on each side, so 940 - 140 leaves 800, exactly `PICTURE.width`. Change the three
 * together.
 */
const PAGE_WIDTH = 940;
/**
 * The clipped window is 560 high while its picture is 1600 high and starts at -60, so the band
 * from 60 to 620 of the picture shows.
 */
const PICTURE = { width: 800, height: 560 };
/**
 * Looked up before `DIGITS`, so an entry here wins even for the digit 0. Numeric key 0 is stored
 * as "0", which is what the regex callback passes in.
 */
const GLYPHS: Record<string, string> = { ".": "", j: "卷", の: "十", 0: "" };
const DIGITS = "〇一二三四五六七八九";

/** Its text is in the book's own signs: "j" is the volume, "の" stands for ten. */
export class BookNumber extends UIComponent {
  private signs = "";

  /**
   * Gives back the signs as they were set, not the numerals on screen. Getter and setter are
   * overridden together, since overriding one alone would hide the other.
   */
  override get text(): string {
    return this.signs;
  }
  override set text(signs: string) {
    this.signs = signs;
    // Ten to nineteen drop the leading one: "j1の2" becomes "jの2" and then 卷十二, while "j2の3" keeps
    // its digit and gives 卷二十三. Characters must be digits or keys of `GLYPHS`.
    const words = signs
      .replace("j1の", "jの")
      .replace(/./g, (one) => GLYPHS[one] ?? DIGITS[Number(one)]);
    this.getChild("words")?.set({ text: words });
  }
}

/**
 * `BookNumber` finds its label by the name "words", so that child must keep its name.
 */
const BookTitle = component(
  PACKAGE,
  "BookTitle",
  row(
    { gap: 20 },
    {
      title: heading("旧书", { fontSize: 52 }),
      lab_bookIndex: widget(
        "BookNumber",
        stack({ words: heading("", { fontSize: 52, color: onPaper.warning }) }),
        BookNumber,
      ),
    },
  ),
);

const nameBackdrop = () =>
  part("ribbon", { centerX: 0, bottom: -50, width: 660, height: 112, touchable: false });
const nameLine = () => nameText("", { centerX: 0, bottom: -28, width: 540, height: 72 });
const small = (centerX: number) => icon("", 190, { centerX, centerY: 60 });

/** `antiqueOrArtifact`: 0 a chapter's weapon, 1 an antique, 2 only the picture. `pianpianAlpha`: 1 clears the picture. */
const ShowPart = component(
  PACKAGE,
  "ShowPart",
  group(PICTURE, {
    border: part("inset", { inset: -12 }),
    // A land's picture is a whole screen high, with its sight at the top.
    window: group(
      { inset: 0, clipped: true },
      {
        img_artifactBg: loader("", {
          x: 0,
          y: -60,
          width: PICTURE.width,
          height: 2 * PICTURE.width,
          color: "#6C7C88",
        }).on("m_pianpianAlpha", { 1: { color: "#FFFFFF" } }),
      },
    ),
    found: stack(
      { centerX: 0, centerY: -20, width: 520, height: 520, pivot: 0.5 },
      { m_light: part("light", { inset: 0 }), m_icon: icon("", 340) },
    ).shownOn("m_antiqueOrArtifact", 0, 1),
    img_artifactName1: small(-240),
    img_artifactName2: small(0),
    img_artifactName3: small(240),
    img_nameBg: nameBackdrop(),
    img_artifactLongName: part("headingLine", { centerX: 0, bottom: -84, width: 760, height: 24 }),
    img_wonderName: loader("", { centerX: 0, bottom: -46, width: 420, height: 104 }),
    lab_artiName: nameLine(),
    m_antiqueOrArtifact: controller(3),
    m_pianpianAlpha: controller(2),
  }),
);

/**
 * The opening animation targets `page`, which is not among these children, so a screen that
 * spreads this must add one. The page finishes unfolding at 0.45 s, just as the "name" label is
 * reached and the button begins to fade in.
 */
const around = (title: string) => ({
  m_clickMask: dim(0.92),
  rays: part("rays", { centerX: 0, centerY: -200, pivot: 0.5, touchable: false }),
  m_banner: banner(title, "reward", { left: 0, right: 0, centerY: -720 }).with({
    pivot: 0.5,
    touchable: false,
  }),
  btn_go: button("继续探宝", { size: "main", centerX: 0, centerY: 720 }),
  turn: turning("rays"),
  m_t0: transition([
    { target: "m_banner", duration: 0.22, from: { scaleY: 0, alpha: 0 }, ease: "backOut" },
    { target: "page", duration: 0.45, from: { scaleX: 0.04, alpha: 0 }, ease: "cubicOut" },
    { at: 0.1, label: "sound_30018" },
    { at: 0.45, label: "name" },
    { target: "btn_go", at: 0.45, duration: 0.5, from: { alpha: 0 } },
  ]),
});

const PAGE = {
  centerX: 0,
  centerY: 20,
  width: PAGE_WIDTH,
  gap: 28,
  padding: [56, 70, 64, 70],
  pivot: 0.5,
} as const;

/** `isInFirstChapter`: 1 hides the count of what is found. `titleState`: 1 has a picture for its title. */
export const UI_VQOldBookView = component(
  PACKAGE,
  "VQOldBookView",
  screen({
    ...around("旧书翻开了"),
    page: column(PAGE, {
      paper: part("storyBox", { inset: 0 }),
      lab_bookTitle: BookTitle.shownOn("m_titleState", 0),
      img_title: loader("", { width: 480, height: 120 }).shownOn("m_titleState", 1),
      m_showPart: ShowPart.with({ margin: [0, 0, 76, 0] }),
      m_desc: paragraph("", { align: "center" }).shownOn("m_showArtifactDesc", 1),
      m_count: note("这一卷的古董，已找到 {found}/{all}").shownOn("m_isInFirstChapter", 0),
    }),
    m_isInFirstChapter: controller(2),
    m_showArtifactDesc: controller(2),
    m_titleState: controller(2),
  }),
);
/**
 * Types and values have separate namespaces in TypeScript, so one import of this name gives both
 * the component and its instance type.
 */
export type UI_VQOldBookView = UI<typeof UI_VQOldBookView>;

/** `state`: 1 when the book has all its antiques. */
export const UI_VQOldArtifactView = component(
  PACKAGE,
  "VQOldArtifactView",
  screen({
    ...around("找到古董"),
    page: column(PAGE, {
      paper: part("storyBox", { inset: 0 }),
      lab_bookTitle: BookTitle,
      m_showPart: ShowPart.with({ margin: [0, 0, 84, 0] }),
      cells: row(
        { gap: 56 },
        { m_cell0: itemCell(144), m_cell1: itemCell(144), m_cell2: itemCell(144) },
      ),
      m_progress: progressBar("gold", { width: 544, height: 40 }).shownOn("m_state", 0),
      whole: heading("这一卷凑齐了", { color: onPaper.gain }).shownOn("m_state", 1),
    }),
    m_state: controller(2),
  }),
);
export type UI_VQOldArtifactView = UI<typeof UI_VQOldArtifactView>;
