/** The questions that a pet's level page asks. */
import { column, component, list, row, type UI } from "../../../engine";
import {
  button,
  buttonRow,
  cost,
  dialogFrame,
  growthLine,
  heading,
  inset,
  note,
  onPaper,
  paragraph,
  rewardList,
  sign,
  tabs,
  widget,
} from "./VQCommon";
import { petIcon } from "./VQPet";
import { amountSlider } from "./VQTips/AmountSlider";

const PACKAGE = "VQPetTips";

/**
 * The title is capped at the column's own 290, so a long name cannot push the two pets of a pair
 * apart.
 */
const NamedPet = widget(
  "NamedPet",
  column(
    { width: 290, gap: 8 },
    { m_pet: petIcon(180), m_title: heading("", { fontSize: 36, maxWidth: 290 }), m_note: note() },
  ),
);
export type NamedPet = UI<typeof NamedPet>;

/**
 * Builds a new row on each call, so the three dialogs do not share one layout object. The dialogs
 * read as "from left to right", and code fills m_from and m_to under the same names in each of
 * them.
 */
const fromTo = () =>
  row(
    { gap: 24 },
    { m_from: NamedPet, m_arrow: sign("arrowRight", 80, { color: onPaper.gain }), m_to: NamedPet },
  );

/**
 * The minimum height of 220 keeps the dialog from shrinking when few rewards come back. Within 760
 * at most five cells of 128 fit side by side, since six would need 768 before any gap.
 */
const returns = () =>
  inset(
    { minHeight: 220 },
    { m_returned: note("返还"), m_rewards: rewardList({ side: 128, maxWidth: 760 }) },
  );

/**
 * The tabs drive m_c1, but no part in this layout is bound to it: level and quality share the same
 * pets, slider and returns, so code has to refill them when the tab changes.
 */
export const UI_VQTipsPetRevertView = component(
  PACKAGE,
  "VQTipsPetRevertView",
  dialogFrame(
    { title: "灵兽还原", gap: 24 },
    {
      tabs: tabs("m_c1", { m_tab_level: "还原等级", m_tab_quality: "还原品质" }),
      pets: fromTo(),
      m_amount: amountSlider(),
      returns: returns(),
      m_hint: note(),
      foot: buttonRow({ m_btn_sure: button("还原", { kind: "danger", size: "pair" }) }),
    },
  ),
);
export type UI_VQTipsPetRevertView = UI<typeof UI_VQTipsPetRevertView>;

/**
 * The rule text speaks of the left and the right pet, so it holds only while fromTo puts m_from
 * first. The inset lists the materials left over after the right pet has been raised.
 */
export const UI_VQTipsPetChangeView = component(
  PACKAGE,
  "VQTipsPetChangeView",
  dialogFrame(
    { title: "等级转化", gap: 24 },
    {
      rule: paragraph("左边的灵兽回到1级，升级花掉的材料用来给右边的灵兽升级，用不完的全部返还。"),
      pets: fromTo(),
      returns: returns(),
      foot: buttonRow({ m_btn_sure: button("转化", { size: "pair" }) }),
    },
  ),
);
export type UI_VQTipsPetChangeView = UI<typeof UI_VQTipsPetChangeView>;

export const UI_VQPetRebirthView = component(
  PACKAGE,
  "VQPetRebirthView",
  dialogFrame(
    { title: "灵兽重生", gap: 24 },
    {
      pets: fromTo(),
      values: inset(
        { padding: [20, 40] },
        { m_prop: list(growthLine(), { fillX: true, scroll: false }) },
      ),
      m_cost: cost({ cells: 144 }),
      m_hint: note(),
      foot: buttonRow({ m_btn_sure: button("重生", { size: "pair" }) }),
    },
  ),
);
export type UI_VQPetRebirthView = UI<typeof UI_VQPetRebirthView>;
