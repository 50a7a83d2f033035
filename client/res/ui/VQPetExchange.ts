/** Trading two pets for a box, and the list from which pets are picked as a price. */
import {
  column,
  component,
  controller,
  group,
  list,
  row,
  stack,
  transition,
  type UI,
} from "../../../engine";
import {
  button,
  buttonRow,
  chip,
  dialogFrame,
  emptyList,
  heading,
  inset,
  itemCell,
  note,
  onPaper,
  part,
  separator,
  sign,
  windowFrame,
} from "./VQCommon";
import { turning } from "./VQCommon/showcase";
import { petIcon } from "./VQPet";

const PACKAGE = "VQPetExchange";
/**
 * Length of the flight in m_t0 and also the start of its reset step, so the two can't drift apart.
 * It is exported so that code outside the layout can time itself by the same value.
 */
export const EXCHANGE_SECONDS = 0.5;

/**
 * The fixed width keeps a slot in place whatever the length of the pet's name: two slots of 300
 * with the list's gap of 40 take 640. A longer name is held to the same 300.
 */
const ExchangeSlot = component(
  PACKAGE,
  "ExchangeSlot",
  column(
    { width: 300, gap: 8 },
    {
      m_pet: petIcon(172),
      m_name: heading("", { fontSize: 36, maxWidth: 300 }),
      /** 1 while it holds a pet. */
      m_c1: controller(2),
    },
  ),
);
export type ExchangeSlot = UI<typeof ExchangeSlot>;

/**
 * Page 1 of m_c1 grays the exchange button. In m_t0 the slots shrink to 0.2 while flying 420 up
 * towards the prize, and at 0.5 seconds a step of 0.01 puts them back at offset 0 and scale 1.
 * Without that step the list would stay small and out of place for the next exchange. In the 380
 * high prize group a centerY of -20 puts the middle at 170, so the box of 200 spans 70 to 270 and
 * leaves the name free below. The rays turn around their centre, hence the pivot of 0.5.
 */
export const UI_VQPetExchangeView = component(
  PACKAGE,
  "VQPetExchangeView",
  dialogFrame(
    { title: "灵兽置换", gap: 20 },
    {
      prize: group(
        { width: 820, height: 380 },
        {
          rays: part("rays", {
            centerX: 0,
            centerY: -20,
            width: 520,
            height: 520,
            pivot: 0.5,
            touchable: false,
          }),
          light: part("light", {
            centerX: 0,
            centerY: -20,
            width: 480,
            height: 480,
            quality: 5,
            touchable: false,
          }),
          m_box: itemCell(200).with({ centerX: 0, centerY: -20 }),
          m_name: heading("", { centerX: 0, bottom: 20, fontSize: 44 }),
        },
      ),
      arrow: sign("arrowUp", 72, { color: onPaper.gain }),
      offer: inset(
        { padding: [32, 24] },
        { m_list: list(ExchangeSlot, { layout: "row", gap: 40, scroll: false, pivot: 0.5 }) },
      ),
      rule: note("两只未上阵的奇品灵兽，换一枚自选灵蛋\n升级花掉的材料会全部返还", {
        align: "center",
      }),
      foot: buttonRow({
        m_btn_exchange: button("置换", { size: "pair" }).on("m_c1", { 1: { grayed: true } }),
      }),
      /** 1 while a slot is empty. */
      m_c1: controller(2),
      turn: turning("rays"),
      m_t0: transition([
        {
          target: "m_list",
          duration: EXCHANGE_SECONDS,
          to: { offsetY: -420, scale: 0.2 },
          ease: "backIn",
        },
        {
          target: "m_list",
          at: EXCHANGE_SECONDS,
          duration: 0.01,
          from: { offsetY: 0, scale: 1 },
          to: { offsetY: 0, scale: 1 },
        },
      ]),
    },
  ),
);
export type UI_VQPetExchangeView = UI<typeof UI_VQPetExchangeView>;

/**
 * The chip for pets of the same line overhangs the icon's corner, which is why both sit in a stack
 * of their own above the title. It has no controller, so show or hide it for every pet bound to
 * the cell: the list is virtual, and a reused cell could keep the previous state.
 */
const PickCell = component(
  PACKAGE,
  "PickCell",
  column(
    { width: 216, gap: 4 },
    {
      face: stack({
        m_pet: petIcon(),
        m_kin: chip("同系", "azure", { right: -8, top: -6, height: 42 }),
      }),
      m_title: note("", { maxWidth: 216 }),
    },
  ),
);
export type PickCell = UI<typeof PickCell>;

/**
 * Four cells of 216 and three gaps of 18 make 918 before padding, so a wider cell needs fewer
 * columns or a smaller gap. The middle stack grows to take the height that the separator and
 * footer leave of the 1300. {count} and {need} are placeholders to refresh after each change of
 * the selection.
 */
export const UI_VQPetExchangeSelectView = component(
  PACKAGE,
  "VQPetExchangeSelectView",
  windowFrame(
    { title: "选择灵兽", height: 1300 },
    {
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_list: list(PickCell, {
            inset: -6,
            padding: [16, 6],
            columns: 4,
            gap: 18,
            lineGap: 20,
            virtual: true,
          }),
          m_empty: emptyList("没有合适的灵兽", "上阵的灵兽不会列在这里"),
        },
      ),
      line: separator(),
      foot: row(
        { fillX: true, gap: 24 },
        {
          words: column(
            { grow: 1, align: "start" },
            {
              m_count: heading("已选 {count}/{need}"),
              hint: note("选中的灵兽会被消耗", { color: onPaper.main }),
            },
          ),
          m_btn_confirm: button("确定", { size: "pair" }),
        },
      ),
    },
  ),
);
export type UI_VQPetExchangeSelectView = UI<typeof UI_VQPetExchangeSelectView>;
