-- A new name or picture reaches everybody who has news from that person.
CREATE INDEX notificationsBySender ON notifications (json_extract(details, '$.senderId'));
