import { type Common, component, group, list, stack, type UI, UIButton } from "../../../../engine";
import { icon, part, reddot, styled, traitsOf, widget } from "../VQCommon";
import { PACKAGE } from "./drawings";

const AddButton = widget(
  "CurrencyAdd",
  stack({ right: 0, centerY: 0, width: 64, height: 64 }, {}),
  UIButton,
);

/** The icon is the second child: flying gains aim at it. */
export const Currency_1 = component(
  PACKAGE,
  "Currency_1",
  group(
    { width: 278, height: 64 },
    {
      m_bg: part("currency", { inset: 0, state: "disabled" }),
      m_icon: icon("", 72, { left: -10, centerY: 0 }),
      m_count: styled(traitsOf("currency").style)("", {
        left: 62,
        right: 60,
        centerY: 0,
        minFontSize: 0,
      }),
      m_add: part("addButton", { right: 7, centerY: -2, width: 50, height: 50 }),
      m_addBtn: AddButton,
      m_red: reddot().with({ right: -4, top: -6 }),
    },
  ),
  UIButton,
);

/** What a `VQCurrencyBar` fills. It stands at the upper right unless it is told otherwise. */
export const currencyList = (options?: Common) =>
  list(Currency_1, {
    right: 26,
    top: 68,
    layout: "row",
    gap: 14,
    padding: [16, 0],
    scroll: false,
    ...options,
  });
export type CurrencyList = UI<ReturnType<typeof currencyList>>;
