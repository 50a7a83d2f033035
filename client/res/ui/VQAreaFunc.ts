/*
 * Declares a dimmed popup whose paper panel holds one list, and the five kinds of row that list
 * can build. The rows cover a picture with a name, a name with an output text, a piece of
 * equipment with its quality and a detail button, and plain wrapped text. The view passes the five
 * row components to the list as templates; the code that fills the list has to pick one for an
 * entry and set its members.
 */
import { column, component, list, loader, row, type UI } from "../../../engine";
import {
  body,
  dim,
  ground,
  heading,
  onPaper,
  paragraph,
  QualitySign,
  roundButton,
  screen,
} from "./VQCommon";

const PACKAGE = "VQAreaFunc";

/**
 * A function, so that a row gets a loader description of its own rather than one shared with its
 * neighbours.
 */
const picture = () => loader("", { width: 88, height: 88 });
const LINE = { width: 560, gap: 20 };

export const NewGameplay = component(
  PACKAGE,
  "VQAreaFuncItem_new_gameplay",
  row(LINE, { m_img_icon: picture(), m_txt_name: heading() }),
);

export const NewPrivilege = component(
  PACKAGE,
  "VQAreaFuncItem_new_privilege",
  row(LINE, { m_img_item: picture(), m_txt_name: heading() }),
);

export const DogPlaceAdd = component(
  PACKAGE,
  "VQAreaFuncItem_dogplace_add",
  row(LINE, {
    m_img_item: picture(),
    m_txt_name: heading("", { grow: 1 }),
    m_txt_output: body("", { color: onPaper.gain }),
  }),
);

export const TreasurePotLevel = component(
  PACKAGE,
  "VQAreaFuncItem_treasurepot_level",
  row(LINE, { m_img_equip: picture(), m_comp_qua: QualitySign, m_btn_detail: roundButton("info") }),
);

export const OtherDesc = component(
  PACKAGE,
  "VQAreaFuncItem_other_desc",
  column({ width: 560 }, { m_txt_desc: paragraph() }),
);

/**
 * The box sits at 0, 0 with a centred pivot, so its final place has to be set from outside. The
 * list does not scroll, so long content has to fit on the screen.
 */
export const UI_VQAreaFuncView = component(
  PACKAGE,
  "VQAreaFuncView",
  screen({
    m_mask: dim(0.3),
    m_box: column(
      { x: 0, y: 0, pivot: 0.5, touchable: false },
      {
        paper: ground(
          "storyBox",
          { padding: [36, 48] },
          {
            m_list: list([OtherDesc, NewGameplay, NewPrivilege, DogPlaceAdd, TreasurePotLevel], {
              scroll: false,
            }),
          },
        ),
      },
    ),
  }),
);
export type UI_VQAreaFuncView = UI<typeof UI_VQAreaFuncView>;
