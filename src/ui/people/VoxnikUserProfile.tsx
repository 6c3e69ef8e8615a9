import { useEffect, useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { imageUrl } from '@/platform/url/imageUrl';
import { roleById } from '@/shared/constants/roles';
import type { PublicUser } from '@/shared/records/user';
import { useOnceOnline } from '@/shell/device/useOnceOnline';
import { globals } from '@/shell/globals';
import { AuthenticationService, VoxnikMobileFileService } from '@/shell/services';
import { keepAsking } from '../files/keepAsking';
import './VoxnikUserProfile.css';

export type ShownUser = Pick<PublicUser, 'id'> & Partial<PublicUser> & { roleId?: string | null };

export interface VoxnikUserProfileProps {
  user: ShownUser | null | undefined;
  /** In pixels. */
  imageWidth?: number;
  /** The name beside the picture; `showUsername` and `showRole` add to it. */
  showUserInfo?: boolean;
  showUsername?: boolean;
  showRole?: boolean;
  /** Under the name, in place of the role. */
  subTitle?: string;
  forceInitials?: boolean;
  /** No tooltip. */
  hideTitle?: boolean;
}

const TINTS = 8;

function initialsStyle(initials: string, size: number) {
  const count = Array.from(initials).length;
  const fontSize = Math.round(count ? (size / count) * 0.75 : size * 0.6);
  return { fontSize: `${fontSize}px`, lineHeight: `${fontSize + (fontSize % 2)}px` };
}

interface PictureProps {
  name?: string;
  initials: string;
}

function Picture({ source, name, initials }: PictureProps & { source: string }) {
  const [failedSource, setFailedSource] = useState<string>();
  const hasFailed = source === failedSource;
  useOnceOnline(hasFailed, () => setFailedSource(undefined));
  if (hasFailed) return <>{initials}</>;
  return (
    <img
      class="picture"
      src={source}
      alt={name}
      loading="lazy"
      draggable={false}
      onError={() => setFailedSource(source)}
    />
  );
}

/** The phone app has the picture of whoever is signed in on the device, where it also shows offline. */
const isOnDevice = (user: ShownUser) =>
  globals.isMobileApp &&
  AuthenticationService().currentUser$.getValue()?.id === user.id &&
  VoxnikMobileFileService().isSupported();

function PictureOnDevice({ imageLink, ...props }: PictureProps & { imageLink: string }) {
  const [source, setSource] = useState<string>();
  useEffect(() => {
    const use = new AbortController();
    keepAsking(() => VoxnikMobileFileService().getUserImageSrc({ imageLink }), {
      signal: use.signal,
      onLoad: setSource,
      onError: () => setSource(undefined),
    });
    return () => use.abort();
  }, [imageLink]);
  return source ? <Picture source={source} {...props} /> : <>{props.initials}</>;
}

/** A person's picture, or their initials on a colour that is always theirs. */
export function VoxnikUserProfile(props: VoxnikUserProfileProps) {
  const { user, imageWidth: size = 20, showUserInfo, showUsername, showRole, forceInitials, hideTitle } = props;
  const name = user?.displayname || user?.fullname;
  const nameWithUsername = user?.username ? `${name} (${user.username})` : name;
  const initials = user?.initials ?? '';
  const role = showRole ? roleById(user?.roleId) : undefined;
  const subTitle = props.subTitle ?? (role && t(role.translateId));
  const fileId = !forceInitials && user?.isImagePreferred && user.imageLink;
  // Twice the size, for sharp screens.
  const pixels = Math.round(size * 2);
  const picture = { name: user?.fullname, initials };

  return (
    <span class="voxnik-user-profile voxnik-user-dnd-source-container">
      <span class="voxnik-user-profile__person" user-id={user?.id}>
        <span
          class="voxnik-user-profile__picture"
          style={{
            width: `${size}px`,
            height: `${size}px`,
            background: user && `var(--tint-${Math.abs(user.id) % TINTS})`,
            ...initialsStyle(initials, size),
          }}
          title={hideTitle ? undefined : nameWithUsername}
          {...(name && !showUserInfo ? { role: 'img', 'aria-label': name } : { 'aria-hidden': true })}
        >
          {!fileId && initials}
          {user &&
            fileId &&
            pixels > 0 &&
            (isOnDevice(user) ? (
              <PictureOnDevice imageLink={fileId} {...picture} />
            ) : (
              <Picture source={imageUrl({ fileId, width: pixels, height: pixels })} {...picture} />
            ))}
        </span>
        {user && showUserInfo && (
          <span class="voxnik-user-profile__info">
            <span class="voxnik-one-line-ellipsis">{showUsername ? nameWithUsername : name}</span>
            {subTitle && <span class="voxnik-user-profile__sub-title voxnik-one-line-ellipsis">{subTitle}</span>}
          </span>
        )}
      </span>
    </span>
  );
}
