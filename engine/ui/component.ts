import { Box, build, type Fields, Make, type Members } from "./declare";
import { itemURL, packages } from "./packages";
import { UIComponent } from "./UIComponent";

type Class<T> = new () => T;

/** The declaration of a component: an item of its package, and a member of other declarations. */
export class Component<T extends UIComponent = UIComponent> extends Make<T> {
  readonly url: string;
  /** What a hand-written class extends to have the members as typed fields. */
  readonly Base: Class<T>;
  /** Set by `as`, and then before any class that is bound to the address. */
  private readonly own: Class<T> | undefined = undefined;

  constructor(
    readonly packageName: string,
    readonly name: string,
    private readonly body: Box,
    base: Class<UIComponent>,
  ) {
    super(() => this.assemble());
    this.url = itemURL(packageName, name);
    this.Base = base as Class<T>;
  }

  /**
   * The same component with a hand-written class on it. Without an argument only the type is told,
   * and the class comes from `bind`: so a package need not import the code behind it.
   */
  as<C extends T>(kind?: Class<C>): Component<C> {
    return this.copy({ own: kind ?? this.own, Base: kind ?? this.Base }) as unknown as Component<C>;
  }

  /** From now on this component is made as `kind`, wherever it stands. */
  bind(kind: Class<T>): void {
    packages.setExtension(this.url, kind);
  }

  override make(scope: Parameters<Make["make"]>[0]): T {
    return this.finish(this.assemble(), scope);
  }

  private assemble(): T {
    const bound = packages.extensionOf(this.url) as Class<T> | undefined;
    const made = new (this.own ?? bound ?? this.Base)();
    made.resourceURL = this.url;
    made.name = this.name;
    build(made, (scope) => this.body.fill(made, scope));
    made.onConstruct();
    return made;
  }
}

/**
 * Declares a component and enters it in its package. `body` is a box, which the component itself
 * becomes, or bare members that lie where they are put. `base` is its kind, such as `UIButton`.
 */
export function component<F, C extends UIComponent = UIComponent>(
  packageName: string,
  name: string,
  body: Box<F>,
  base?: Class<C>,
): Component<C & F>;
export function component<D extends Members, C extends UIComponent = UIComponent>(
  packageName: string,
  name: string,
  body: D,
  base?: Class<C>,
): Component<C & Fields<D>>;
export function component(
  packageName: string,
  name: string,
  body: Box | Members,
  base: Class<UIComponent> = UIComponent,
): Component {
  const declared = new Component(
    packageName,
    name,
    body instanceof Box ? body : new Box(body),
    base,
  );
  return packages.add(packageName, name, declared);
}
