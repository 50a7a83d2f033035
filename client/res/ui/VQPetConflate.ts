/** Composing pets: the screen of the bag, the page of the detail window, and the show of the result. */
import {
  column,
  component,
  controller,
  type Fields,
  group,
  holder,
  list,
  loader,
  type Members,
  row,
  stack,
  transition,
  type UI,
  type UIComponent,
} from "../../../engine";
import type { VQPetDesc } from "../../src/module/VQPetDesc/VQPetDesc";
import {
  banner,
  bodyOnDark,
  button,
  buttonRow,
  dim,
  emptyList,
  entrance,
  ground,
  growthLine,
  heading,
  inset,
  labelled,
  note,
  onPaper,
  pageSheet,
  pageTitle,
  part,
  reddot,
  roundButton,
  screen,
  sign,
  strip,
} from "./VQCommon";
import { closingHint, turning } from "./VQCommon/showcase";
import { namePlaque, passiveList, petIcon } from "./VQPet";
import { STAGE_URL, UI_PetDesc } from "./VQPetDesc";

const PACKAGE = "VQPetConflate";
/**
 * Length of the flight in `m_t1`, and also the moment at which its second step puts the list back.
 * Both must use the same value, or the reset would cut the flight short or come late.
 */
export const FLY_SECONDS = 0.45;
/**
 * Shared by the three screens here, so equal coordinates within their stages mean the same spot.
 */
const STAGE = { width: 1080, height: 2160, centerX: 0, centerY: 0 };
/**
 * The width is fixed so that the description beside them gets a steady remainder: two buttons and
 * two gaps of 12 take 444 of the line.
 */
const smallButton = (title: string) =>
  button(title, { kind: "plain", size: "row", width: 210, height: 88 });

/**
 * The sheet of both composing screens; `beside` adds buttons between the back button and the main
 * one, and the type parameter keeps them typed. `m_state` picks the content: a heading over the
 * lists, the recipe over the lists, or only the notice of the highest quality, without `m_left`.
 * `m_c1` fades the lists by alpha, since their visibility already follows `m_state`, and the
 * opaque group above them catches the touches. `m_t1` shrinks the materials to 0.3 while they fly,
 * then returns them at once to their place, ready for the next recipe.
 */
const composeSheet = <D extends Members>(beside: D) =>
  pageSheet(
    { gap: 12 },
    {
      m_checkPanel: column(
        { fillX: true, gap: 10 },
        {
          recipe: inset(
            { layout: "row", gap: 12, padding: [14, 28] },
            {
              m_list_cost: list(petIcon(128), {
                layout: "row",
                gap: 12,
                scroll: false,
                pivot: 0.5,
              }),
              arrow: sign("arrowRight", 52, { color: onPaper.gain }),
              m_result: petIcon(128),
              m_prop: list(growthLine("", { height: 52 }), {
                grow: 1,
                scroll: false,
                margin: [0, 0, 0, 12],
              }),
            },
          ),
          line: row(
            { fillX: true, gap: 12 },
            {
              m_costDesc: heading("", { grow: 1, fontSize: 36, markup: true, align: "left" }),
              m_btn_common: smallButton("通用材料"),
              m_btn_fill: smallButton("快速放入"),
            },
          ),
        },
      ).shownOn("m_state", "filling"),
      choose: heading("选择要合成的灵兽").shownOn("m_state", "choosing"),
      lists: stack(
        { width: 968, grow: 1 },
        {
          both: column(
            { inset: 0, gap: 8 },
            {
              usable: stack(
                { fillX: true, grow: 1 },
                {
                  m_list_use: list(petIcon(140), {
                    inset: -8,
                    padding: 10,
                    columns: 6,
                    gap: 20,
                    lineGap: 20,
                    virtual: true,
                  }),
                  m_none: note("没有能用的灵兽，去招灵，或会会通缉首领"),
                },
              ),
              m_notUse: row(
                { fillX: true, height: 128, gap: 16 },
                {
                  title: note("暂不\n可用"),
                  m_list_notUse: list(petIcon(112), {
                    layout: "row",
                    grow: 1,
                    height: 128,
                    padding: 8,
                    gap: 20,
                    virtual: true,
                  }),
                },
              ),
            },
          )
            .shownOn("m_state", "choosing", "filling")
            .on("m_c1", { 1: { alpha: 0 } }),
          top: emptyList("已经是最高品质了", "它对自己很满意").shownOn("m_state", "top"),
          m_commonGroup: ground(
            "hintBox",
            { inset: -6, justify: "center", opaque: true },
            {
              m_commonHint: note(),
              m_list_common: list(petIcon(140), {
                layout: "row",
                gap: 24,
                padding: 8,
                maxWidth: 900,
              }),
            },
          ).shownOn("m_c1", 1),
        },
      ),
      foot: buttonRow(
        {
          m_back: roundButton("back"),
          ...beside,
          m_left: button("合成", { size: "pair" }, { m_red: reddot() }).shownOn(
            "m_state",
            "choosing",
            "filling",
          ),
        },
        { justify: "between", gap: 0 },
      ),
      m_state: controller("choosing", "filling", "top"),
      /** 1 while the common pets are shown. */
      m_c1: controller(2),
      m_t0: transition([
        { target: "lists", duration: 0.26, from: { offsetY: 60, alpha: 0 }, ease: "cubicOut" },
      ]),
      /** The materials fly into the pet. */
      m_t1: transition([
        {
          target: "m_list_cost",
          duration: FLY_SECONDS,
          to: { offsetX: 330, offsetY: -580, scale: 0.3 },
          ease: "backIn",
        },
        {
          target: "m_list_cost",
          at: FLY_SECONDS,
          duration: 0.01,
          from: { offsetX: 0, offsetY: 0, scale: 1 },
          to: { offsetX: 0, offsetY: 0, scale: 1 },
        },
      ]),
    },
  );

/**
 * A function, so that each screen gets a holder of its own. At x 540 it lies on the middle line of
 * the 1080 wide stage.
 */
const effectPlace = () => holder({ x: 540, y: 780, touchable: false });

/**
 * What the two composing screens have in common, so that the same code can drive either of them.
 */
export type ComposeUI = UIComponent &
  Fields<{
    /**
     * Typed as the sheet without extra buttons. `m_right`, which only one of the screens has,
     * can't be reached through this type.
     */
    sheet: ReturnType<typeof composeSheet<Record<never, never>>>;
    m_effect: ReturnType<typeof effectPlace>;
  }>;

/**
 * `m_state` is declared inside the sheet, yet the parts outside follow it as well: one change of
 * page switches the whole screen. While choosing, `vacant` fills the stage; in the other two
 * states the pet's view and `m_btn_change` take its place, so the stage is neither empty nor
 * doubly filled. A new state would have to be added to each of these lists. `m_bubble` hangs above
 * its button and takes no touches, so it doesn't block what it covers.
 */
export const UI_VQPetConflateView = component(
  PACKAGE,
  "VQPetConflateView",
  screen({
    scene: loader(STAGE_URL, { inset: 0, fill: "cover" }),
    m_descView: UI_PetDesc.as<VQPetDesc>().shownOn("m_state", "filling", "top"),
    stage: group(STAGE, {
      vacant: stack(
        { centerX: 0, top: 666, width: 520, height: 520, touchable: false },
        {
          light: part("light", { inset: -80, alpha: 0.5 }),
          // The pot stands on the stage, the words on its edge.
          words: column(
            { gap: 44 },
            { sign: sign("synthesis", 240), hint: strip("同系的灵兽抱一抱，品质就能往上走") },
          ),
        },
      ).shownOn("m_state", "choosing"),
      m_btn_change: entrance("换一只", "swap", undefined, { left: 26, top: 240 }).shownOn(
        "m_state",
        "filling",
        "top",
      ),
      m_effect: effectPlace(),
    }),
    page: pageTitle("灵兽合成", { left: 30, top: 76 }),
    sheet: composeSheet({
      m_right: button(
        "一键合成",
        { kind: "secondary", size: "pair" },
        {
          m_red: reddot(),
          m_bubble: labelled("markBubble", "试试一键", {
            fontSize: 30,
            centerX: 0,
            top: -62,
            touchable: false,
          }),
        },
      ),
    }),
  }),
);
export type UI_VQPetConflateView = UI<typeof UI_VQPetConflateView>;

/**
 * Brings no scene, title or view of the pet, only the stage and the sheet, and nothing outside the
 * sheet follows `m_state`. With nothing passed as `beside`, the foot holds just the back button
 * and `m_left`.
 */
export const UI_VQPetDescConflateView = component(
  PACKAGE,
  "VQPetDescConflateView",
  screen({
    stage: group(STAGE, {
      m_dog: entrance("小贴士", "dog", undefined, { left: 26, top: 240 }),
      m_effect: effectPlace(),
    }),
    sheet: composeSheet({}),
  }),
);
export type UI_VQPetDescConflateView = UI<typeof UI_VQPetDescConflateView>;

/**
 * The show runs on `m_t0`: the figure pops up from 0 to 0.36 seconds, the banner unfolds from 0.2
 * to 0.42, and the details rise from 0.4 to 0.66. The labels `go` at 0.02 and `go2` at 0.4 mark
 * moments and move nothing themselves. Targets are given as strings, as is `rays` for the turning,
 * so renaming a member means changing them too. The figure grows from its feet at 340 + 526 = 866,
 * clear of the details at 1090; the name ends at 294, above its top. The banner's central pivot
 * lets it open evenly up and down.
 */
export const UI_PetConflateShow = component(
  PACKAGE,
  "PetConflateShow",
  screen({
    m_mask: dim(0.96),
    stage: group(STAGE, {
      lights: group(
        { centerX: 0, top: 220, width: 800, height: 800, touchable: false },
        {
          rays: part("rays", { centerX: 0, centerY: 0, pivot: 0.5 }),
          m_light: part("light", { inset: 0, alpha: 0.7 }),
        },
      ),
      m_spine: holder({
        centerX: 0,
        top: 340,
        width: 480,
        height: 526,
        pivotX: 0.5,
        pivotY: 1,
        touchable: false,
      }),
      m_name: namePlaque({ centerX: 0, top: 190, touchable: false }),
      below: column(
        { centerX: 0, top: 1090, width: 980, gap: 20 },
        {
          paper: ground(
            "storyBox",
            { fillX: true, padding: [36, 30], gap: 12 },
            {
              values: column(
                { width: 800 },
                {
                  m_maxLv: growthLine("等级上限"),
                  m_list_prop: list(growthLine(), { fillX: true, scroll: false }),
                },
              ),
              m_listSkills: passiveList(),
              m_listProps: passiveList(),
            },
          ),
          m_more: row(
            { gap: 16 },
            {
              words: bodyOnDark("同时合成"),
              m_list_more: list(petIcon(112), {
                layout: "row",
                gap: 16,
                padding: 8,
                maxWidth: 780,
              }),
            },
          ),
        },
      ),
    }),
    m_banner: banner("合成成功", "reward", { left: 0, right: 0, centerY: -110 }).with({
      pivot: 0.5,
      touchable: false,
    }),
    hint: closingHint().with({ bottom: 90 }),
    turn: turning("rays"),
    m_t0: transition([
      { target: "m_spine", duration: 0.36, from: { scale: 0.3, alpha: 0 }, ease: "backOut" },
      { at: 0.02, label: "go" },
      {
        target: "m_banner",
        at: 0.2,
        duration: 0.22,
        from: { scaleY: 0, alpha: 0 },
        ease: "backOut",
      },
      {
        target: "below",
        at: 0.4,
        duration: 0.26,
        from: { offsetY: 80, alpha: 0 },
        ease: "cubicOut",
      },
      { at: 0.4, label: "go2" },
    ]),
  }),
);
export type UI_PetConflateShow = UI<typeof UI_PetConflateShow>;
