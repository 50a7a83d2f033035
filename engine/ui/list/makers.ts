import { type BoxOptions, Make } from "../declare";
import type { UIObject } from "../UIObject";
import { type SelectionMode, UIList } from "./UIList";
import { UITree } from "./UITree";

export interface ListOptions extends BoxOptions {
  /** "column" unless `columns` is given. A flow has `columns` cells a line, or as many as fit. */
  layout?: "column" | "row" | "flow";
  /** The same as `gap`: between the cells of a line. */
  columnGap?: number;
  virtual?: boolean;
  /** A virtual list without ends. */
  loop?: boolean;
  linesAFrame?: number;
  scroll?: boolean;
  selection?: SelectionMode;
  elasticDistance?: number;
}

/** The type of the cells that these declarations make. */
export type CellOf<M extends Make> = M extends { create(): infer Cell extends UIObject }
  ? Cell
  : never;

/** A list of cells of one kind, or of several among which its `itemProvider` chooses. */
export function list<M extends Make>(
  cell: M | readonly M[],
  options?: ListOptions,
): Make<UIList<CellOf<M>>> {
  return new Make(() => configure(new UIList<CellOf<M>>(kindsOf(cell)), options));
}

/** A list of a class of its own: `listOf(() => new Rewards([Cell]), options)`. */
export function listOf<Cell extends UIObject, L extends UIList<Cell>>(
  construct: () => L & UIList<Cell>,
  options?: ListOptions,
): Make<L> {
  return new Make(() => configure<Cell, L>(construct(), options));
}

/** A tree list: `tree([Folder, Leaf])`. */
export function tree<M extends Make>(
  cell: M | readonly M[],
  options?: ListOptions,
): Make<UITree<CellOf<M>>> {
  return new Make(() => configure(new UITree<CellOf<M>>(kindsOf(cell)), options));
}

function kindsOf(cell: Make | readonly Make[]): readonly Make[] {
  return cell instanceof Make ? [cell] : cell;
}

function configure<Cell extends UIObject, L extends UIList<Cell>>(
  made: L & UIList<Cell>,
  options: ListOptions = {},
): L {
  const {
    columns = 0,
    layout = columns > 1 ? "flow" : "column",
    virtual,
    loop,
    elasticDistance,
    ...props
  } = options;
  made.layout = layout === "flow" ? "grid" : layout;
  made.columns = columns;
  made.set<UIObject>(props);
  if (elasticDistance !== undefined) made.scrollPane.elasticDistance = elasticDistance;
  if (virtual || loop) made.setVirtual(loop);
  return made;
}
