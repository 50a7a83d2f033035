import type { Pointer } from "../../display/Pointer";
import type { Make } from "../declare";
import { UIComponent } from "../UIComponent";
import type { UIObject } from "../UIObject";
import type { CellKind } from "./CellPool";
import { UIList } from "./UIList";

/** A folder or a leaf. It keeps its children and its state while it is taken off its tree. */
export class TreeNode<Data = unknown> {
  parent: TreeNode<Data> | undefined;
  /** Set on a tree's root, by the tree. */
  onChange: (() => void) | undefined;

  private readonly nodes: TreeNode<Data>[] = [];
  private open = false;

  /** Without a `kind`, a folder is of the tree's first kind of cell and a leaf of its last. */
  constructor(
    public data: Data,
    readonly isFolder = false,
    readonly kind?: CellKind,
  ) {}

  get children(): readonly TreeNode<Data>[] {
    return this.nodes;
  }

  /** 1 for a child of the root. */
  get level(): number {
    return this.parent ? this.parent.level + 1 : 0;
  }

  get expanded(): boolean {
    return this.open;
  }
  set expanded(on: boolean) {
    if (!this.isFolder || on === this.open) return;
    this.open = on;
    this.changed();
  }

  addChild(node: TreeNode<Data>, index = Infinity): TreeNode<Data> {
    node.removeFromParent();
    this.nodes.splice(index, 0, node);
    node.parent = this;
    this.changed();
    return node;
  }

  removeFromParent(): void {
    const { parent } = this;
    if (!parent) return;
    parent.nodes.splice(parent.nodes.indexOf(this), 1);
    this.parent = undefined;
    parent.changed();
  }

  removeChildren(): void {
    for (const node of this.nodes.splice(0)) node.parent = undefined;
    this.changed();
  }

  private changed(): void {
    if (this.parent) this.parent.changed();
    else this.onChange?.();
  }
}

/**
 * A list of the nodes whose folders are all expanded. A cell's controllers "expanded" and "leaf"
 * go to their second page when its node is so.
 */
export class UITree<Cell extends UIObject = UIObject, Data = unknown> extends UIList<Cell> {
  /** It has no cell and no data. */
  readonly rootNode = new TreeNode(undefined as Data, true);
  nodeRenderer: ((node: TreeNode<Data>, cell: Cell) => unknown) | undefined = undefined;

  private shown: TreeNode<Data>[] = [];
  private behind = false;

  constructor(private readonly kinds: readonly Make[]) {
    super(kinds);
    this.rootNode.onChange = () => {
      this.behind = true;
      this.invalidate();
    };
  }

  get selectedNode(): TreeNode<Data> | undefined {
    this.sync();
    return this.shown[this.selectedIndex];
  }
  set selectedNode(node: TreeNode<Data> | undefined) {
    this.selectedIndex = node ? this.reveal(node) : -1;
  }

  /** The nodes that are shown. */
  override get numItems(): number {
    if (this.behind) this.sync();
    return super.numItems;
  }

  protected override get isBehind(): boolean {
    return this.behind || super.isBehind;
  }

  nodeOf(cell: UIObject): TreeNode<Data> | undefined {
    const index = this.indexOfCell(cell);
    return this.shown[index];
  }

  /** Nothing for a node in a closed folder. */
  cellOf(node: TreeNode<Data>): Cell | undefined {
    this.sync();
    return this.cellAt(this.shown.indexOf(node));
  }

  /** Opens the folders around the node, and brings it into view. */
  scrollToNode(node: TreeNode<Data>, animated = false, first = false): void {
    const index = this.reveal(node);
    if (index >= 0) this.scrollToView(index, animated, first);
  }

  protected override arranged(): void {
    if (this.behind) this.flatten();
    super.arranged();
  }

  protected override kindAt(index: number): CellKind | undefined {
    const node = this.shown[index];
    return node.kind ?? this.kinds.at(node.isFolder ? 0 : -1);
  }

  protected override render(index: number, cell: Cell): void {
    const node = this.shown[index];
    if (cell instanceof UIComponent) {
      const pages = { expanded: node.expanded, leaf: !node.isFolder };
      for (const [name, on] of Object.entries(pages)) {
        const controller = cell.getController(name);
        if (controller) controller.selectedIndex = Number(on);
      }
    }
    this.nodeRenderer?.(node, cell);
  }

  protected override itemAt(index: number): unknown {
    return this.shown[index];
  }

  /** A folder opens and closes, whoever listens. */
  protected override tellsTaps(cell: UIObject): boolean {
    return this.shown[this.indexOfCell(cell)]?.isFolder || super.tellsTaps(cell);
  }

  /** A folder flips first. The lines up to its own do not change, so cell and index hold. */
  protected override itemTapped(cell: Cell, index: number, pointer: Pointer): void {
    if (this.shown[index].isFolder) cell.soundTap();
    this.shown[index].expanded = !this.shown[index].expanded;
    this.sync();
    super.itemTapped(cell, index, pointer);
  }

  private reveal(node: TreeNode<Data>): number {
    for (let folder = node.parent; folder; folder = folder.parent) folder.expanded = true;
    this.sync();
    return this.shown.indexOf(node);
  }

  private flatten(): void {
    this.behind = false;
    const selected = this.selectedIndexes.map((index) => this.shown[index]);
    const below = (folder: TreeNode<Data>): TreeNode<Data>[] =>
      folder.children.flatMap((node) => (node.expanded ? [node, ...below(node)] : [node]));
    this.shown = below(this.rootNode);
    super.numItems = this.shown.length;
    this.selectedIndexes = selected.map((node) => this.shown.indexOf(node));
  }
}
