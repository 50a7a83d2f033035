/** Declarations: plain descriptions from which objects are made anew each time. See README.md. */
import { Controller } from "./Controller";
import type { BoxLayout } from "./layout";
import { followPages, isOnPage, type PageRule } from "./pageLooks";
import type { Placement } from "./placement";
import { type Step, Transition, type TransitionOptions } from "./Transition";
import type { UIButton } from "./UIButton";
import { type Member, memberName, UIComponent } from "./UIComponent";
import { type Props, UIObject } from "./UIObject";

/** The component that is being built, and what waits until all its members are there. */
export interface Scope {
  readonly owner: UIComponent;
  readonly whenReady: (() => void)[];
}

/** Anything that can stand in a declaration. */
export interface Declared<T extends Member = Member> {
  make(scope: Scope): T;
}

/** Members by key. A key with an underscore (`m_title`) becomes a field; any other is only a name. */
export type Members = Record<string, Declared>;

type Intersection<U> = (U extends unknown ? (u: U) => void : never) extends (i: infer I) => void
  ? I
  : never;

/** The fields that members give their component, those inside boxes too. */
export type Fields<D> = {
  readonly [K in keyof D as K extends `${string}_${string}` ? K : never]: D[K] extends Declared<
    infer T
  >
    ? T
    : never;
} & Intersection<
  { [K in keyof D]: D[K] extends { readonly fields: infer F } ? F : never }[keyof D]
>;

/** The type of what a declaration makes: `type UI_Mail = UI<typeof UI_Mail>`. */
export type UI<D> = D extends Declared<infer T> ? T : never;

/** What the options of every maker hold. */
export type Common = Placement &
  Partial<
    Pick<
      UIObject,
      | "visible"
      | "alpha"
      | "tint"
      | "rotation"
      | "scale"
      | "scaleX"
      | "scaleY"
      | "pivot"
      | "pivotX"
      | "pivotY"
      | "pivotAsAnchor"
      | "touchable"
      | "opaque"
      | "tapArea"
      | "grayed"
      | "enabled"
      | "clipped"
      | "draggable"
      | "sortingOrder"
      | "customData"
    >
  >;

export type BoxOptions = Common & Partial<Omit<BoxLayout, "layout">>;

/** The owner of what is made outside any declaration: it has no members. */
let nobody: UIComponent | undefined;

/** The declaration of one object. Its methods give a new declaration and leave this one as it is. */
export class Make<T extends UIObject = UIObject> implements Declared<T> {
  private steps: readonly ((object: UIObject, scope: Scope) => void)[] = [];
  private rules: readonly PageRule[] = [];
  /** Told by `late`. */
  readonly isLate: boolean = false;

  constructor(private readonly construct: (scope: Scope) => T) {}

  /** The same with other placement or properties: `ItemCell.with({ zoom: 0.7, touchable: false })`. */
  with(props: Props<T> | undefined): this {
    return props ? this.setup((object) => object.set(props)) : this;
  }

  /** The same with something done to each new object: `Row.setup((row) => (row.m_c1.selectedIndex = 1))`. */
  setup(step: (object: T, scope: Scope) => unknown): this {
    return this.copy({ steps: [...this.steps, step] });
  }

  /** Seen only on these pages of a controller of its component. */
  shownOn(controller: string, ...pages: (string | number)[]): this {
    return this.copy({ rules: [...this.rules, { controller, shownOn: pages }] });
  }

  /** Its look on pages of a controller of its component: `.on("m_state", { done: { alpha: 0.5 } })`. */
  on(controller: string, looks: Record<string | number, Props<T>>): this {
    return this.copy({ rules: [...this.rules, { controller, looks }] });
  }

  /**
   * Made only when somebody asks for it by its field or name, or a page shows it: for what most
   * copies of a component never show. `ifMade` looks without making. It must be pinned.
   */
  late(): this {
    return this.copy({ isLate: true });
  }

  /** Makes a button a tab of a controller of its component: `Tab.selects("m_tab", 0)`. */
  selects<M extends Make<UIButton>>(this: M, controller: string, page: number | string): M {
    return this.setup((button, { owner, whenReady }) =>
      whenReady.push(() => {
        const pages = owner.getController(controller);
        if (!pages) throw new Error(`${owner.resourceURL} has no controller ${controller}`);
        button.selects(pages, page);
      }),
    );
  }

  /** A new object, outside any declaration. */
  create(): T {
    return build((nobody ??= new UIComponent()), (scope) => this.make(scope));
  }

  make(scope: Scope): T {
    return this.finish(this.construct(scope), scope);
  }

  /** Calls `show` once the component's pages show this. Without a page of its own it never does. */
  whenShown(owner: UIComponent, show: () => void): void {
    const rules = this.rules.filter(({ shownOn }) => shownOn);
    const look = () => {
      if (rules.every((rule) => isOnPage(rule, owner))) show();
    };
    for (const { controller } of rules) owner.getController(controller)?.addLook(look);
    if (rules.length > 0) look();
  }

  protected finish<O extends UIObject>(object: O, scope: Scope): O {
    for (const step of this.steps) step(object, scope);
    const { rules } = this;
    if (rules.length > 0) scope.whenReady.push(() => followPages(object, scope.owner, rules));
    return object;
  }

  protected copy(changes: object): this {
    return Object.assign(Object.create(Object.getPrototypeOf(this)), this, changes);
  }
}

/** A box of members. They belong to the component around it, whose fields they become. */
export class Box<F = unknown> extends Make<UIComponent> {
  /** Only a type. */
  declare readonly fields: F;

  constructor(private readonly members: Members) {
    super(() => new UIComponent());
  }

  /** Outside any declaration the box is a component of its own, with its members as fields. */
  override create(): UIComponent & F {
    const box = new UIComponent();
    return build(box, (scope) => this.fill(box, scope)) as UIComponent & F;
  }

  override make(scope: Scope): UIComponent {
    return this.fill(new UIComponent(), scope);
  }

  /** Makes `box` this box. */
  fill<O extends UIComponent>(box: O, scope: Scope): O {
    // Not for…in: it would leave each declaration with a list of its keys for good.
    for (const [key, declared] of Object.entries(this.members)) {
      if (declared instanceof Make && declared.isLate) {
        this.defer(key, declared, box, scope);
        continue;
      }
      const member = declared.make(scope);
      scope.owner.addMember(key, member);
      if (member instanceof UIObject) {
        member.declared = true;
        box.addChild(member);
      }
    }
    return this.finish(box, scope);
  }

  private defer(key: string, declared: Make, box: UIComponent, { owner, whenReady }: Scope): void {
    const add = () =>
      build(owner, (scope) => {
        const member = declared.make(scope);
        owner.addMember(key, member);
        member.declared = true;
        box.addChildAt(member, this.placeOf(key, box));
        // Whoever comes after the component's end still gets an object, as of any other member.
        if (owner.destroyed) member.dispose();
        return member;
      });
    owner.addLateMember(key, add);
    whenReady.push(() => declared.whenShown(owner, () => void owner.getMember(key)));
  }

  /** Behind the members that are declared after it. */
  private placeOf(key: string, box: UIComponent): number {
    const keys = Object.keys(this.members);
    const ahead = new Set(keys.slice(0, keys.indexOf(key)).map(memberName));
    return 1 + box.children.findLastIndex((child) => ahead.has(child.name));
  }
}

/** Runs `work` for one component, and then all that waited for its members. */
export function build<T>(owner: UIComponent, work: (scope: Scope) => T): T {
  const scope: Scope = { owner, whenReady: [] };
  const made = work(scope);
  for (const waiting of scope.whenReady) waiting();
  return made;
}

/** A maker for a kind of object: `const text = (value, options) => maker(() => new UIText(value), options)`. */
export function maker<T extends UIObject>(construct: () => T, props?: Props<NoInfer<T>>): Make<T> {
  return new Make(construct).with(props);
}

interface BoxMaker {
  <D extends Members>(members: D): Box<Fields<D>>;
  <D extends Members>(options: BoxOptions, members: D): Box<Fields<D>>;
}

function boxMaker(layout: BoxLayout["layout"]): BoxMaker {
  return <D extends Members>(first: BoxOptions | D, members?: D) =>
    new Box<Fields<D>>(members ?? (first as D)).with({
      layout,
      ...(members && (first as BoxOptions)),
    });
}

/** Side by side, from the left. */
export const row = boxMaker("row");
/** One below the other. */
export const column = boxMaker("column");
/** In lines of `columns` cells. */
export const grid = boxMaker("grid");
/** One over the other, each in the middle. */
export const stack = boxMaker("stack");
/** Each where its `x` and `y` or its pins put it. */
export const group = boxMaker("free");

/** An empty place that code fills: with a skeleton, a page, an effect. */
export function holder(options?: BoxOptions): Make<UIComponent> {
  return maker(() => new UIComponent(), options);
}

/** Empty room in a row or column: all that is left, or `length`. */
export function spacer(length?: number): Make {
  return maker(() => new UIObject(), { touchable: false }).setup((space, scope) => {
    if (length === undefined) space.set({ grow: 1 });
    else {
      scope.whenReady.push(() => {
        const inRow = space.parent instanceof UIComponent && space.parent.layout === "row";
        space.set(inRow ? { width: length } : { height: length });
      });
    }
  });
}

/** Pages by name, or a count of pages named "0", "1", ... The first is selected. */
export function controller(count: number): Declared<Controller>;
export function controller<Page extends string>(...pages: Page[]): Declared<Controller<Page>>;
export function controller(...pages: string[] | [number]): Declared<Controller> {
  const [count] = pages;
  const names =
    typeof count === "number"
      ? Array.from({ length: count }, (_, at) => String(at))
      : (pages as string[]);
  return { make: () => new Controller(names) };
}

export function transition(
  steps: readonly Step[],
  options?: TransitionOptions,
): Declared<Transition> {
  return {
    make({ owner, whenReady }) {
      const made = new Transition(owner, steps, options);
      whenReady.push(() => made.findTargets());
      return made;
    },
  };
}
