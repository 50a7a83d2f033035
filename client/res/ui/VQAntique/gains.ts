/** A find arrives: the popups of a new piece, and of what has risen. */
import {
  column,
  component,
  controller,
  group,
  holder,
  list,
  loader,
  row,
  stack,
  transition,
  type UI,
} from "../../../../engine";
import {
  banner,
  bodyOnDark,
  button,
  dim,
  ground,
  heading,
  headingOnDark,
  icon,
  itemCell,
  labelled,
  note,
  onDark,
  onPaper,
  paragraph,
  part,
  screen,
  sign,
} from "../VQCommon";
import { celebrates, celebration, turning, unveiling } from "../VQCommon/showcase";
import { nameLine, PACKAGE, PropRow, signTags, StarEffect, starRow } from "./parts";

/**
 * Spread into the middle group of three views, ahead of their other members so that the rays lie
 * at the back. The string given to `turning` must match the key `rays`, and the two have to be
 * spread together into the same group. A view that uses them cannot have another member called
 * `rays` or `turn`. The pivot of 0.5 makes the picture turn about its own centre.
 */
const RAYS = {
  rays: part("rays", { centerX: 0, top: -20, pivot: 0.5, touchable: false }),
  turn: turning("rays"),
};

/** Words on old paper, as wide as the screen allows. */
const storyPaper = { centerX: 0, width: 960, gap: 18, padding: [44, 64] } as const;

/** `m_style`: 0 a copy waits under its dust, 1 it has been identified. */
export const UI_VQGetNewArtifactView = component(
  PACKAGE,
  "VQGetNewArtifactView",
  screen({
    m_mask: dim(0.95),
    middle: group(
      { width: 1080, height: 2160, centerX: 0, centerY: 0 },
      {
        m_bgLight: loader("", { centerX: 0, top: 60, width: 1500, height: 1500, pivot: 0.5 }).with({
          touchable: false,
        }),
        m_light: part("light", {
          centerX: 0,
          top: 260,
          width: 1000,
          height: 1000,
          alpha: 0.7,
        }).with({ touchable: false }),
        m_banner: banner("出土了", "reward", {
          left: 0,
          right: 0,
          top: 110,
          fillX: false,
        }).with({ pivot: 0.5, touchable: false }),
        m_artifact: stack(
          { centerX: 0, top: 400, width: 620, height: 620, pivot: 0.5, touchable: false },
          {
            m_fx0: loader("", { width: 620, height: 620 }),
            m_fx1: loader("", { width: 460, height: 460, alpha: 0.6 }),
            m_icon: icon("", 460).on("m_style", { 0: { color: "#59636B" } }),
            m_dust: part("light", { inset: 40, color: "#C9A77A", alpha: 0.42 }).shownOn(
              "m_style",
              0,
            ),
            m_lens: stack(
              { width: 300, height: 300, alpha: 0 },
              { glass: part("light", { inset: 0 }), sign: sign("search", 260) },
            ),
            m_flash: part("light", { inset: -160, alpha: 0 }),
          },
        ),
        m_lab_quality: labelled("redChip", "", {
          right: 90,
          top: 380,
          height: 92,
          fontSize: 50,
          pivot: 0.5,
          rotation: 9,
        })
          .with({ touchable: false })
          .shownOn("m_style", 1),
        head: nameLine({ centerX: 0, top: 1000 }),
        m_stars: starRow({ centerX: 0, top: 1126 }).shownOn("m_style", 1),
        paper: ground(
          "storyBox",
          { ...storyPaper, top: 1210 },
          {
            m_desc: paragraph("", { align: "center" }),
            m_wait: note("蒙着三百年的灰。擦一擦，看看是真是假。", {
              fillX: true,
              align: "center",
            }).shownOn("m_style", 0),
            result: column(
              { fillX: true, gap: 10 },
              {
                values: row(
                  { gap: 60 },
                  {
                    score: row(
                      { gap: 12 },
                      {
                        t: note("完整度", { fontSize: 36 }),
                        m_lab_score: heading("", { fontSize: 48 }),
                      },
                    ),
                    price: row(
                      { gap: 12 },
                      {
                        t: note("估价", { fontSize: 36 }),
                        m_lab_price: heading("", { fontSize: 48 }),
                      },
                    ),
                  },
                ),
                m_list_sign: signTags(),
                m_list_prop: list(PropRow, { fillX: true, gap: 0, scroll: false }),
                m_note: note("", { color: onPaper.second, fillX: true, align: "center" }),
              },
            ).shownOn("m_style", 1),
          },
        ),
        m_btn_active: button("擦亮鉴定", { size: "main", centerX: 0, top: 1880 }).shownOn(
          "m_style",
          0,
        ),
        m_btn_use: button("收下", { size: "main", centerX: 0, top: 1880 })
          .setup(celebrates)
          .shownOn("m_style", 1),
      },
    ),
    m_style: controller(2),
    unveil: unveiling("m_banner", "m_artifact"),
    /** The entry. */
    m_t0: transition([{ target: "paper", duration: 0.4, from: { alpha: 0, offsetY: 80 } }]),
    /** The lens goes over the piece. */
    m_t1: transition([
      { target: "m_lens", duration: 0.15, to: { alpha: 1 } },
      {
        target: "m_lens",
        duration: 0.35,
        from: { offsetX: -170, offsetY: -90 },
        to: { offsetX: 150, offsetY: -60 },
        ease: "sineInOut",
      },
      {
        target: "m_lens",
        at: 0.35,
        duration: 0.35,
        to: { offsetX: -120, offsetY: 110 },
        ease: "sineInOut",
      },
      { target: "m_lens", at: 0.7, duration: 0.2, to: { alpha: 0 } },
      { target: "m_artifact", at: 0.15, duration: 0.25, to: { rotation: 4 } },
      { target: "m_artifact", at: 0.4, duration: 0.25, to: { rotation: -4 } },
      { target: "m_artifact", at: 0.65, duration: 0.2, to: { rotation: 0 } },
    ]),
    /** The result. */
    m_t2: transition([
      { target: "m_flash", duration: 0.7, from: { alpha: 1 } },
      { target: "m_artifact", duration: 0.4, from: { scale: 1.2 }, ease: "backOut" },
      {
        target: "m_lab_quality",
        at: 0.2,
        duration: 0.28,
        from: { scale: 2.6, alpha: 0 },
        ease: "cubicIn",
      },
      { at: 0.4, label: "star_dis" },
      { at: 0.6, label: "list_dis" },
    ]),
  }),
);
/**
 * None of the three transitions starts by itself or changes `m_style`; the caller orders them.
 * `m_t1` moves the lens for 0.9 seconds and brings the piece upright again. Then `m_style` goes to
 * 1, which swaps the button, lifts the dust and shows the quality chip, and only after that does
 * `m_t2` have a chip to stamp. Its labels mark when to bring in the stars, at 0.4, and the lists,
 * at 0.6. The paper starts at 1210 and the buttons stand at 1880, so its contents have 670 to fit
 * in.
 */
export type UI_VQGetNewArtifactView = UI<typeof UI_VQGetNewArtifactView>;

/**
 * A quiet line under the button. It is not touchable, so a tap on it goes through to what lies
 * behind.
 */
const shelfMark = (words: string) =>
  bodyOnDark(words, { centerX: 0, top: 1990, touchable: false, color: onDark.note });

/** A piece with a story: nothing to identify, something to read. */
export const UI_VQGetNewArtifact2View = component(
  PACKAGE,
  "VQGetNewArtifact2View",
  screen({
    m_mask: dim(0.95),
    middle: group(
      { width: 1080, height: 2160, centerX: 0, centerY: 0 },
      {
        ...RAYS,
        m_banner: banner("故事找上门", "reward", {
          left: 0,
          right: 0,
          top: 170,
          fillX: false,
        }).with({ pivot: 0.5, touchable: false }),
        m_artifact: stack(
          { centerX: 0, top: 440, width: 620, height: 620, pivot: 0.5, touchable: false },
          { glow: part("light", { inset: -100, alpha: 0.8 }), m_icon: icon("", 480) },
        ),
        head: nameLine({ centerX: 0, top: 1080 }),
        paper: ground(
          "storyBox",
          { ...storyPaper, top: 1250 },
          {
            m_desc: paragraph("", { align: "center", fontSize: 42 }),
            m_list_prop: list(PropRow, { fillX: true, gap: 0, scroll: false }),
          },
        ),
        m_btn_confirm: button("摆上架子", { size: "main", centerX: 0, top: 1800 }).setup(
          celebrates,
        ),
        hint: shelfMark("在古董架上，可以再听它讲一遍"),
      },
    ),
    unveil: unveiling("m_banner", "m_artifact"),
    m_t0: transition(
      [{ target: "paper", at: 0.2, duration: 0.4, from: { alpha: 0, offsetY: 80 } }],
      { autoPlay: true },
    ),
  }),
);
/**
 * `m_t0` plays on its own here, unlike the one in the view above, since there is no identifying
 * step to wait for. The paper starts to appear at 0.2 seconds and is in place at 0.6. It begins at
 * 1250 and grows with its text, while the button is fixed at 1800, so story and attributes
 * together must stay within 550 or they run under the button.
 */
export type UI_VQGetNewArtifact2View = UI<typeof UI_VQGetNewArtifact2View>;

/**
 * The mask is only 0.3 here, against 0.95 in the two views before, because this one has a picture
 * of its own behind it that should be seen. `m_spine` and `m_icon` occupy the same stack, so a
 * piece with an animated figure needs its icon emptied or hidden, or both are shown. The light
 * starts at quality 7 and is set again for a piece of another quality.
 */
export const UI_VQGetNewArtifact3View = component(
  PACKAGE,
  "VQGetNewArtifact3View",
  screen({
    m_bg: loader("", { inset: 0, fill: "cover" }),
    m_mask: dim(0.3),
    middle: group(
      { width: 1080, height: 2160, centerX: 0, centerY: 0 },
      {
        ...RAYS,
        m_qualityBg: part("light", {
          centerX: 0,
          top: 240,
          width: 1080,
          height: 1080,
          quality: 7,
        }).with({ touchable: false }),
        m_banner: banner("珍宝现世", "reward", {
          left: 0,
          right: 0,
          top: 120,
          fillX: false,
        }).with({
          pivot: 0.5,
          touchable: false,
        }),
        m_artifact: stack(
          { centerX: 0, top: 360, width: 640, height: 640, pivot: 0.5, touchable: false },
          { m_spine: holder({ width: 640, height: 640 }), m_icon: icon("", 520) },
        ),
        head: nameLine({ centerX: 0, top: 950 }),
        paper: ground(
          "storyBox",
          { ...storyPaper, top: 1110 },
          {
            m_desc: paragraph("", { align: "center" }),
            m_lab_skill: paragraph("", { color: onPaper.main }),
            m_list_prop: list(PropRow, { fillX: true, gap: 0, scroll: false }),
            m_list_star: list(StarEffect, { fillX: true, gap: 4, height: 200 }),
          },
        ),
        m_btn_confirm: button("请回家", { size: "main", centerX: 0, top: 1930 }).setup(celebrates),
      },
    ),
    unveil: unveiling("m_banner", "m_artifact"),
  }),
);
/**
 * The star effects have a fixed height of 200 and scroll inside it, so a long set does not push
 * the paper further down. The rest of the paper still grows with its text and attributes, and has
 * to end before the button: 1930 - 1110 = 820 for everything.
 */
export type UI_VQGetNewArtifact3View = UI<typeof UI_VQGetNewArtifact3View>;

/**
 * One piece that has risen, its old level left of the arrow and the new one right of it, larger
 * and in the colour of a gain. The title grows to take the spare width, which pushes the numbers
 * to the right edge and lines them up from row to row. The ground is pinned with `inset: 0`, so it
 * lies behind the row instead of taking a place in it.
 */
const Risen = component(
  PACKAGE,
  "Risen",
  row(
    { width: 800, height: 150, gap: 24, padding: [0, 30] },
    {
      ground: part("row", { inset: 0 }),
      m_item: itemCell(112),
      m_title: heading("", { grow: 1 }),
      m_old: heading("", { color: onPaper.second }),
      arrow: sign("right", 40, { color: onPaper.gain }),
      m_now: heading("", { fontSize: 48, color: onPaper.gain }),
    },
  ),
);

/**
 * There is no button, so `celebrates` is attached to the closing hint, which itself lets touches
 * through. `{count}` is a placeholder for the caller to fill. The list grows with its rows up to
 * 1060 and then scrolls: six rows need 6 * 150 + 5 * 14 + 2 * 8 = 986 and fit, seven need 1150 and
 * do not. At its tallest it ends at 640 + 1060 = 1700, which leaves the hint at 1760 free.
 */
export const UI_VQAntiqueLvupSucessView = component(
  PACKAGE,
  "VQAntiqueLvupSucessView",
  screen({
    m_mask: dim(0.94),
    middle: group(
      { width: 1080, height: 2160, centerX: 0, centerY: 0 },
      {
        ...RAYS,
        m_banner: banner("满架生光", "reward", {
          left: 0,
          right: 0,
          top: 330,
          fillX: false,
        }).with({
          pivot: 0.5,
          touchable: false,
        }),
        m_count: headingOnDark("{count} 件古董升了级", { centerX: 0, top: 540 }),
        m_list: list(Risen, {
          centerX: 0,
          top: 640,
          width: 820,
          maxHeight: 1060,
          gap: 14,
          padding: 8,
        }),
        hint: bodyOnDark("点击空白处关闭", { centerX: 0, top: 1760, touchable: false }).setup(
          celebrates,
        ),
      },
    ),
    unveil: unveiling("m_banner", "m_list"),
  }),
);
/**
 * `unveil` is given `m_list` where the other views give it the piece, so the rows as a whole make
 * the entrance. Fill the list before it plays, or there is nothing to see arriving.
 */
export type UI_VQAntiqueLvupSucessView = UI<typeof UI_VQAntiqueLvupSucessView>;

/** Of a piece that has a new star: its newest mark, and what each attribute gains. */
export const UI_VQArtifactUpView = component(
  PACKAGE,
  "VQArtifactUpView",
  celebration(
    "升星成功",
    { m_icon: icon("", 420) },
    {
      m_stars: starRow(),
      m_list_sign: signTags(),
      m_gains: ground(
        "storyBox",
        { fillX: true, padding: [36, 60] },
        { m_list_prop: list(PropRow, { fillX: true, scroll: false }) },
      ),
    },
  ),
);
/**
 * Stars, marks and gains carry no positions because `celebration` lays them out one after another;
 * the views above place theirs by hand. The attribute list does not scroll, so its paper becomes
 * as tall as the rows it is given.
 */
export type UI_VQArtifactUpView = UI<typeof UI_VQArtifactUpView>;

/**
 * Both lists share one paper. The attributes are shown in full, while the star effects stop
 * growing at 230 and scroll from there, so the height of this view depends mainly on how many
 * attributes are passed in.
 */
export const UI_VQZhibaoStarUpSuccessView = component(
  PACKAGE,
  "VQZhibaoStarUpSuccessView",
  celebration(
    "珍宝升星",
    { m_icon: icon("", 440) },
    {
      m_stars: starRow(),
      gains: ground(
        "storyBox",
        { fillX: true, padding: [36, 56], gap: 12 },
        {
          m_list_prop: list(PropRow, { fillX: true, scroll: false }),
          m_list_star: list(StarEffect, { fillX: true, maxHeight: 230, gap: 4 }),
        },
      ),
    },
  ),
);
export type UI_VQZhibaoStarUpSuccessView = UI<typeof UI_VQZhibaoStarUpSuccessView>;

/**
 * The first set of members is the piece being celebrated, here a lamp: an icon of 280 on a medal
 * of 380, which leaves a rim of 50 on each side. The second set is the text below it. The stack is
 * given no size, so the medal, as its largest member, sets it; a bigger icon would need a bigger
 * medal too.
 */
export const UI_VQZhenBaoSkillUpSuccessView = component(
  PACKAGE,
  "VQZhenBaoSkillUpSuccessView",
  celebration(
    "墙上亮了一盏",
    {
      lamp: stack({
        ground: part("medal", { width: 380, height: 380 }),
        m_icon: icon("", 280),
      }),
    },
    {
      m_lab_name: headingOnDark("", { fontSize: 56, color: onDark.value }),
      m_lab_suit: bodyOnDark(""),
      story: ground(
        "storyBox",
        { fillX: true, padding: [40, 60] },
        { m_lab_desc: paragraph("", { align: "center", fontSize: 40 }) },
      ),
    },
  ),
);
/**
 * Name, suit and description all start blank, so set the three texts and the icon before the view
 * is shown.
 */
export type UI_VQZhenBaoSkillUpSuccessView = UI<typeof UI_VQZhenBaoSkillUpSuccessView>;
